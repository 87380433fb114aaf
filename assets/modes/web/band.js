"use strict";
// The band, drawn as on its stages: the same parts in the same places.
document.querySelector("svg").insertAdjacentHTML("beforeend", `
  <g id="badger">
    <path d="M-20,-6 V-36 H-52 V-26 Q-80,-24 -78,-6 Z" fill="#ff6f61"/>
    <path d="M-78,-5 H-20" stroke-width="10"/>
    <path d="M-75,-6 H-23" stroke="#fff3df" stroke-width="5"/>
    <path d="M-35,-90 V-24" stroke-width="48" stroke-linecap="butt"/>
    <path d="M-35,-90 V-31" stroke="#39425c" stroke-width="33" stroke-linecap="butt"/>
    <path d="M20,-6 V-36 H52 V-26 Q80,-24 78,-6 Z" fill="#ff6f61"/>
    <path d="M78,-5 H20" stroke-width="10"/>
    <path d="M75,-6 H23" stroke="#fff3df" stroke-width="5"/>
    <path d="M35,-90 V-24" stroke-width="48" stroke-linecap="butt"/>
    <path d="M35,-90 V-31" stroke="#39425c" stroke-width="33" stroke-linecap="butt"/>
    <path d="M-66,-84 L-68,-56 Q0,-42 68,-56 L66,-84 Z" fill="#46546f"/>
    <path d="M-52,-160 C-70,-144 -80,-110 -74,-74 Q0,-58 74,-74 C80,-110 70,-144 52,-160 Z" fill="#5b6b8c"/>
    <path d="M-34,-160 L0,-120 L34,-160 Z" fill="#fff3df"/>
    <circle cx="-97" cy="-106" r="21" fill="#1d1238" stroke="none"/>
    <path d="M-54,-132 L-97,-106" stroke-width="42" stroke-linecap="butt"/>
    <path d="M-54,-132 L-97,-106" stroke="#5b6b8c" stroke-width="27"/>
    <circle cx="-71" cy="-76" r="17" fill="#39425c"/>
    <path d="M-97,-106 L-80,-86" stroke-width="42" stroke-linecap="butt"/>
    <path d="M-97,-106 L-85,-92" stroke="#5b6b8c" stroke-width="27"/>
    <path d="M-90,-78 L-71,-95" stroke="#fff3df"/>
  </g>
  <g id="badgerHead" stroke-width="10">
    <path d="M-68,-280 v0 M68,-280 v0" stroke-width="52"/>
    <path d="M-68,-280 v0 M68,-280 v0" stroke="#39425c" stroke-width="30"/>
    <path d="M0,-304 C54,-304 86,-274 87,-226 L104,-200 L90,-197 L93,-176 C66,-155 34,-146 0,-146 C-34,-146 -66,-155 -93,-176 L-90,-197 L-104,-200 L-87,-226 C-86,-274 -54,-304 0,-304 Z" fill="#fff3df"/>
    <path d="M-14,-300 C-26,-276 -24,-240 -12,-206 C-26,-188 -58,-194 -68,-222 C-74,-250 -70,-282 -44,-294 Z M14,-300 C26,-276 24,-240 12,-206 C26,-188 58,-194 68,-222 C74,-250 70,-282 44,-294 Z" fill="#39425c" stroke="none"/>
    <path d="M-19,-210 Q0,-218 19,-210 Q14,-190 0,-190 Q-14,-190 -19,-210 Z" fill="#1d1238" stroke="none"/>
  </g>
  <g id="badgerNormal">
    <ellipse cx="-42" cy="-229" rx="17" ry="21" fill="#fff" stroke="none"/>
    <ellipse cx="42" cy="-229" rx="17" ry="21" fill="#fff" stroke="none"/>
    <ellipse cx="-38" cy="-227" rx="10" ry="13" fill="#1d1238" stroke="none"/>
    <ellipse cx="38" cy="-227" rx="10" ry="13" fill="#1d1238" stroke="none"/>
    <path d="M-18,-176 Q0,-162 18,-176" fill="none" stroke-width="9"/>
  </g>
  <g id="badgerWinning">
    <path d="M-58,-222 Q-42,-246 -26,-222 M58,-222 Q42,-246 26,-222" fill="none" stroke="#fff3df" stroke-width="10"/>
    <path d="M-25,-180 Q0,-172 25,-180 Q25,-152 0,-152 Q-25,-152 -25,-180 Z" fill="#c2477f" stroke-width="8"/>
  </g>
  <g id="badgerLosing">
    <path d="M-56,-244 L-30,-230 L-56,-216 M56,-244 L30,-230 L56,-216" fill="none" stroke="#fff3df" stroke-width="10"/>
    <path d="M-20,-170 Q-13,-180 -6,-171 T7,-171 T20,-172" fill="none" stroke-width="9"/>
  </g>
  <g id="raccoon">
    <path d="M-20,-78 C-84,-58 -120,-84 -116,-134" fill="none" stroke-width="66" stroke-linecap="butt"/>
    <path d="M-20,-78 C-84,-58 -120,-84 -116,-134" fill="none" stroke="#a9a3c6" stroke-width="50" stroke-linecap="butt"/>
    <path d="M-62,-72 C-74,-74 -86,-78 -95,-86" fill="none" stroke="#3b3160" stroke-width="50" stroke-linecap="butt"/>
    <path d="M-116,-130 C-118,-168 -108,-192 -92,-208" fill="none" stroke-width="66"/>
    <path d="M-116,-130 C-118,-168 -108,-192 -92,-208" fill="none" stroke="#3b3160" stroke-width="50"/>
    <path d="M-117,-152 C-116,-168 -112,-180 -107,-190" fill="none" stroke="#a9a3c6" stroke-width="50" stroke-linecap="butt"/>
    <path d="M-50,-86 L-54,-60 Q0,-48 54,-60 L50,-86 Z" fill="#5a3f94"/>
    <path d="M-46,-150 C-62,-142 -66,-122 -60,-112 C-68,-104 -68,-86 -60,-74 Q0,-58 60,-74 C68,-86 68,-104 60,-112 C66,-122 62,-142 46,-150 Z" fill="#4fd1c5"/>
    <path d="M-60,-112 Q0,-96 60,-112" fill="none" stroke-width="5"/>
    <path d="M-16,-150 L-15,-66 H15 L16,-150 Z" fill="#fff3df" stroke-width="5"/>
    <path d="M-52,-142 Q0,-110 52,-142 Q48,-162 0,-162 Q-48,-162 -52,-142 Z" fill="#2e9c9a"/>
    <circle cx="72" cy="-86" r="18" fill="#1d1238" stroke="none"/>
    <path d="M46,-116 L72,-86" stroke-width="36" stroke-linecap="butt"/>
    <path d="M46,-116 L72,-86" stroke="#a9a3c6" stroke-width="21"/>
    <path d="M86,-54 Q92,-24 70,-24 Q56,-24 55,-36 L47,-41 Q42,-54 55,-56 Z" fill="#3b3160"/>
    <path d="M72,-86 L70,-52" stroke-width="36" stroke-linecap="butt"/>
    <path d="M72,-86 L70,-60" stroke="#a9a3c6" stroke-width="21"/>
  </g>
  <g id="raccoonHead" stroke-width="10">
    <path d="M-90,-222 C-104,-262 -98,-296 -80,-300 C-58,-302 -36,-290 -24,-266 M90,-222 C104,-262 98,-296 80,-300 C58,-302 36,-290 24,-266" fill="#a9a3c6"/>
    <path d="M-70,-262 v0 M70,-262 v0" stroke="#3b3160" stroke-width="26"/>
    <path d="M0,-280 C48,-280 82,-258 90,-222 L116,-208 L102,-194 L120,-174 L98,-168 L98,-152 C66,-134 34,-126 0,-126 C-34,-126 -66,-134 -98,-152 L-98,-168 L-120,-174 L-102,-194 L-116,-208 L-90,-222 C-82,-258 -48,-280 0,-280 Z" fill="#a9a3c6"/>
    <path d="M0,-206 C-4,-256 -76,-262 -90,-214 L-78,-186 L0,-190 L78,-186 L90,-214 C76,-262 4,-256 0,-206 Z M0,-194 C36,-194 58,-176 60,-147 C40,-134 20,-132 0,-132 C-20,-132 -40,-134 -60,-147 C-58,-176 -36,-194 0,-194 Z" fill="#fff3df" stroke="none"/>
    <path d="M-10,-204 C-18,-240 -64,-244 -80,-216 C-94,-194 -100,-178 -94,-164 C-72,-160 -56,-172 -42,-182 C-28,-190 -12,-190 -10,-204 Z M10,-204 C18,-240 64,-244 80,-216 C94,-194 100,-178 94,-164 C72,-160 56,-172 42,-182 C28,-190 12,-190 10,-204 Z M0,-274 L-10,-260 L-5,-190 H5 L10,-260 Z" fill="#3b3160" stroke="none"/>
    <path d="M-18,-187 Q0,-196 18,-187 Q12,-168 0,-168 Q-12,-168 -18,-187 Z" fill="#1d1238" stroke="none"/>
  </g>
  <g id="raccoonNormal">
    <ellipse cx="-42" cy="-209" rx="17" ry="20" fill="#fff" stroke="none"/>
    <ellipse cx="42" cy="-209" rx="17" ry="20" fill="#fff" stroke="none"/>
    <ellipse cx="-38" cy="-208" rx="10" ry="13" fill="#1d1238" stroke="none"/>
    <ellipse cx="38" cy="-208" rx="10" ry="13" fill="#1d1238" stroke="none"/>
    <path d="M-28,-158 Q0,-136 28,-159" fill="none" stroke-width="9"/>
  </g>
  <g id="raccoonWinning">
    <path d="M-58,-200 Q-42,-224 -26,-200 M58,-200 Q42,-224 26,-200" fill="none" stroke="#fff3df" stroke-width="10"/>
    <path d="M-30,-164 Q0,-156 30,-164 Q30,-132 0,-132 Q-30,-132 -30,-164 Z" fill="#c2477f" stroke-width="8"/>
    <path d="M10,-158 L15,-146 L22,-160 Z" fill="#fff" stroke="none"/>
  </g>
  <g id="raccoonLosing">
    <path d="M-57,-223 L-31,-209 L-57,-195 M57,-223 L31,-209 L57,-195" fill="none" stroke="#fff3df" stroke-width="10"/>
    <path d="M-22,-148 Q-14,-159 -7,-149 T8,-149 T22,-150" fill="none" stroke-width="9"/>
  </g>
  <g id="fox">
    <path d="M34,-92 C64,-92 72,-110 72,-134 A28,28 0 0 1 128,-134 C128,-84 100,-46 34,-56" fill="#ff7a4d"/>
    <path d="M72,-132 C72,-164 84,-188 122,-206 C140,-180 128,-160 128,-132" fill="#fff3df"/>
    <path d="M76,-128 V-148 L88,-138 L101,-154 L112,-138 L124,-148 V-128 Z" fill="#ff7a4d" stroke="none"/>
    <path d="M-45,-86 L-49,-60 Q0,-48 49,-60 L45,-86 Z" fill="#f09a2e"/>
    <path d="M-40,-148 C-50,-132 -57,-104 -52,-76 Q0,-62 52,-76 C57,-104 50,-132 40,-148 Z" fill="#ffc83d"/>
    <path d="M0,-140 V-70" stroke-width="5"/>
    <path d="M-15,-130 V-108 M15,-130 V-112" stroke="#fff3df" stroke-width="5"/>
    <path d="M-50,-140 Q0,-108 50,-140 Q46,-160 0,-160 Q-46,-160 -50,-140 Z" fill="#f09a2e"/>
    <circle cx="-64" cy="-84" r="18" fill="#1d1238" stroke="none"/>
    <path d="M-40,-114 L-64,-84" stroke-width="36" stroke-linecap="butt"/>
    <path d="M-40,-114 L-64,-84" stroke="#ffc83d" stroke-width="21"/>
    <path d="M-77,-52 Q-82,-24 -62,-24 Q-50,-24 -48,-36 L-40,-40 Q-35,-52 -47,-54 Z" fill="#fff3df"/>
    <path d="M-64,-84 L-62,-50" stroke-width="36" stroke-linecap="butt"/>
    <path d="M-64,-84 L-63,-66" stroke="#ffc83d" stroke-width="21"/>
    <path d="M-74,-57 L-51,-58" stroke="#f09a2e"/>
    <circle cx="64" cy="-84" r="18" fill="#1d1238" stroke="none"/>
    <path d="M40,-114 L64,-84" stroke-width="36" stroke-linecap="butt"/>
    <path d="M40,-114 L64,-84" stroke="#ffc83d" stroke-width="21"/>
    <path d="M77,-52 Q82,-24 62,-24 Q50,-24 48,-36 L40,-40 Q35,-52 47,-54 Z" fill="#fff3df"/>
    <path d="M64,-84 L62,-50" stroke-width="36" stroke-linecap="butt"/>
    <path d="M64,-84 L63,-66" stroke="#ffc83d" stroke-width="21"/>
    <path d="M74,-57 L51,-58" stroke="#f09a2e"/>
  </g>
  <g id="foxHead" stroke-width="10">
    <path d="M-74,-236 C-82,-270 -82,-300 -72,-320 C-48,-306 -28,-290 -16,-270 M74,-236 C82,-270 82,-300 72,-320 C48,-306 28,-290 16,-270" fill="#ff7a4d"/>
    <path d="M0,-284 C54,-284 84,-250 84,-204 L106,-176 L90,-174 L92,-154 C62,-144 34,-124 0,-124 C-34,-124 -62,-144 -92,-154 L-90,-174 L-106,-176 L-84,-204 C-84,-250 -54,-284 0,-284 Z" fill="#fff3df"/>
    <path d="M0,-182 C18,-212 58,-220 79,-204 C79,-248 52,-279 0,-279 C-52,-279 -79,-248 -79,-204 C-58,-220 -18,-212 0,-182 Z" fill="#ff7a4d" stroke="none"/>
    <path d="M-14,-186 Q0,-194 14,-186 Q9,-171 0,-171 Q-9,-171 -14,-186 Z" fill="#1d1238" stroke="none"/>
    <path d="M-84,-214 C-84,-306 84,-306 84,-214" fill="none" stroke-width="32"/>
    <path d="M-84,-214 C-84,-306 84,-306 84,-214" fill="none" stroke="#4fd1c5" stroke-width="11"/>
    <path d="M-88,-222 V-204 M88,-222 V-204" stroke-width="44"/>
    <path d="M-88,-222 V-204 M88,-222 V-204" stroke="#4fd1c5" stroke-width="22"/>
  </g>
  <g id="foxNormal">
    <ellipse cx="-37" cy="-204" rx="14" ry="20" fill="#1d1238" stroke="none"/>
    <ellipse cx="37" cy="-204" rx="14" ry="20" fill="#1d1238" stroke="none"/>
    <path d="M-32,-212 v0 M42,-212 v0" stroke="#fff" stroke-width="11"/>
    <path d="M-16,-160 Q0,-146 16,-160" fill="none" stroke-width="9"/>
  </g>
  <g id="foxWinning">
    <path d="M-54,-198 Q-38,-220 -22,-198 M54,-198 Q38,-220 22,-198" fill="none" stroke-width="10"/>
    <path d="M-24,-165 Q0,-157 24,-165 Q24,-134 0,-134 Q-24,-134 -24,-165 Z" fill="#c2477f" stroke-width="8"/>
  </g>
  <g id="foxLosing">
    <path d="M-54,-218 L-28,-204 L-54,-190 M54,-218 L28,-204 L54,-190" fill="none" stroke-width="10"/>
    <path d="M-20,-150 Q-13,-160 -6,-151 T7,-151 T20,-152" fill="none" stroke-width="9"/>
  </g>
  <g id="hare">
    <circle cx="60" cy="-74" r="22" fill="#fff3df"/>
    <path d="M-48,-90 L-52,-62 Q0,-50 52,-62 L48,-90 Z" fill="#7f63c9"/>
    <path d="M-40,-150 C-54,-134 -62,-104 -56,-72 Q0,-56 56,-72 C62,-104 54,-134 40,-150 Z" fill="#7f63c9"/>
    <path d="M-34,-138 L-38,-70 M-12,-130 V-66 M12,-130 V-66 M34,-138 L38,-70" stroke="#a99be8" stroke-width="7" stroke-linecap="butt"/>
    <path d="M-40,-152 L-44,-128 L-8,-120 L0,-136 L8,-120 L44,-128 L40,-152 Z" fill="#a99be8"/>
    <g transform="rotate(-14 0 -92)">
      <path d="M20,-102 H104 V-84 H20 Z" fill="#b98a63"/>
      <path d="M100,-108 H128 L132,-78 H100 Z" fill="#ffc83d"/>
      <path d="M28,-92 C28,-112 14,-122 2,-118 C-8,-114 -12,-116 -20,-122 C-40,-134 -66,-118 -66,-92 C-66,-66 -40,-50 -20,-62 C-12,-68 -8,-70 2,-66 C14,-62 28,-72 28,-92 Z" fill="#ffc83d"/>
      <circle cx="-8" cy="-92" r="11" fill="#1d1238" stroke="none"/>
      <path d="M-46,-96 H112 M-46,-88 H112" stroke="#fff3df" stroke-width="3"/>
      <path d="M-46,-104 V-80" stroke-width="6"/>
    </g>
    <circle cx="-70" cy="-90" r="20" fill="#1d1238" stroke="none"/>
    <path d="M-42,-118 L-70,-90" stroke-width="40" stroke-linecap="butt"/>
    <path d="M-42,-118 L-70,-90" stroke="#7f63c9" stroke-width="25"/>
    <path d="M-50,-110 L-68,-92" stroke="#a99be8" stroke-width="7" stroke-linecap="butt"/>
    <circle cx="-50" cy="-62" r="17" fill="#fff3df"/>
    <path d="M-70,-90 L-54,-68" stroke-width="42" stroke-linecap="butt"/>
    <path d="M-70,-90 L-57,-72" stroke="#7f63c9" stroke-width="27"/>
    <path d="M-68,-62 L-46,-78" stroke="#a99be8" stroke-width="8"/>
    <circle cx="70" cy="-90" r="20" fill="#1d1238" stroke="none"/>
    <path d="M42,-118 L70,-90" stroke-width="40" stroke-linecap="butt"/>
    <path d="M42,-118 L70,-90" stroke="#7f63c9" stroke-width="25"/>
    <path d="M50,-110 L68,-92" stroke="#a99be8" stroke-width="7" stroke-linecap="butt"/>
    <circle cx="50" cy="-62" r="17" fill="#fff3df"/>
    <path d="M70,-90 L54,-68" stroke-width="42" stroke-linecap="butt"/>
    <path d="M70,-90 L57,-72" stroke="#7f63c9" stroke-width="27"/>
    <path d="M68,-62 L46,-78" stroke="#a99be8" stroke-width="8"/>
  </g>
  <g id="hareHead" stroke-width="10">
    <path d="M-14,-262 C-20,-300 -44,-336 -76,-336 C-110,-334 -128,-300 -124,-262 C-104,-258 -88,-272 -80,-288 C-68,-284 -58,-270 -54,-250 Z" fill="#e3bd92"/>
    <path d="M-72,-316 Q-96,-312 -108,-284" fill="none" stroke="#b98a63" stroke-width="14"/>
    <path d="M16,-262 C12,-300 18,-340 50,-354 C76,-332 76,-290 54,-250 Z" fill="#e3bd92"/>
    <path d="M46,-326 Q36,-304 36,-280" fill="none" stroke="#b98a63" stroke-width="14"/>
    <path d="M0,-278 C44,-278 70,-252 74,-214 C96,-200 98,-168 78,-150 C56,-134 30,-128 0,-128 C-30,-128 -56,-134 -78,-150 C-98,-168 -96,-200 -74,-214 C-70,-252 -44,-278 0,-278 Z" fill="#e3bd92"/>
    <path d="M0,-190 C34,-196 66,-184 74,-164 C62,-140 32,-134 0,-134 C-32,-134 -62,-140 -74,-164 C-66,-184 -34,-196 0,-190 Z" fill="#fff3df" stroke="none"/>
    <path d="M-12,-187 Q0,-194 12,-187 L0,-173 Z" fill="#c2477f" stroke-width="7"/>
  </g>
  <g id="hareNormal">
    <ellipse cx="-38" cy="-206" rx="16" ry="18" fill="#1d1238" stroke="none"/>
    <ellipse cx="38" cy="-206" rx="16" ry="18" fill="#1d1238" stroke="none"/>
    <path d="M-60,-206 V-232 H-16 V-210 Z M60,-206 V-232 H16 V-210 Z" fill="#e3bd92" stroke="none"/>
    <path d="M-58,-206 L-18,-210 M58,-206 L18,-210" stroke-width="10"/>
    <path d="M-15,-160 Q-7,-150 0,-161 Q7,-150 15,-160" fill="none" stroke-width="8"/>
  </g>
  <g id="hareWinning">
    <path d="M-55,-210 Q-38,-190 -21,-210 M55,-210 Q38,-190 21,-210" fill="none" stroke-width="10"/>
    <path d="M-20,-165 Q0,-158 20,-165 Q23,-134 0,-134 Q-23,-134 -20,-165 Z" fill="#c2477f" stroke-width="8"/>
    <path d="M-7,-159 H7" stroke="#fff" stroke-width="9" stroke-linecap="butt"/>
  </g>
  <g id="hareLosing">
    <ellipse cx="-38" cy="-210" rx="18" ry="23" fill="#1d1238" stroke="none"/>
    <ellipse cx="38" cy="-210" rx="18" ry="23" fill="#1d1238" stroke="none"/>
    <path d="M-32,-219 v0 M44,-219 v0" stroke="#fff" stroke-width="13"/>
    <path d="M-20,-151 Q-13,-161 -6,-152 T7,-152 T20,-153" fill="none" stroke-width="8"/>
  </g>
  <g id="hedgehog">
    <path d="M-40,-66 L-42,-50 Q0,-42 42,-50 L40,-66 Z" fill="#2e8f98"/>
    <path d="M-34,-112 L-64,-104 L-52,-90 L-72,-74 L-54,-64 L-64,-46 L-40,-50 H40 L64,-46 L54,-64 L72,-74 L52,-90 L64,-104 L34,-112 Z" fill="#7a4f63"/>
    <path d="M-36,-112 C-46,-96 -50,-74 -46,-54 Q0,-42 46,-54 C50,-74 46,-96 36,-112 Z" fill="#f2c79b"/>
    <path d="M-26,-84 H26 L47,-62 Q47,-54 46,-54 Q0,-42 -46,-54 Q-47,-58 -47,-62 Z" fill="#2e8f98"/>
    <path d="M-20,-76 v0 M20,-76 v0" stroke="#fff3df" stroke-width="9"/>
    <path d="M0,-100 C0,-76 2,-60 0,-36 L32,-34 C34,-60 32,-80 28,-100" fill="#ff6f61"/>
    <path d="M2,-62 H32" stroke="#fff3df" stroke-width="10" stroke-linecap="butt"/>
    <path d="M-60,-132 C-78,-112 -66,-86 -44,-84 Q0,-74 44,-84 C66,-86 78,-112 60,-132 C40,-116 -40,-116 -60,-132 Z" fill="#ff6f61"/>
    <path d="M-34,-115 L-38,-88 M0,-112 V-84 M34,-115 L38,-88" stroke="#fff3df" stroke-width="10" stroke-linecap="butt"/>
    <circle cx="-60" cy="-66" r="16" fill="#1d1238" stroke="none"/>
    <path d="M-38,-90 L-60,-66" stroke-width="32" stroke-linecap="butt"/>
    <path d="M-38,-90 L-60,-66" stroke="#f2c79b" stroke-width="17"/>
    <circle cx="-62" cy="-38" r="15" fill="#f2c79b"/>
    <path d="M-60,-66 L-61,-48" stroke-width="32" stroke-linecap="butt"/>
    <path d="M-60,-66 L-62,-42" stroke="#f2c79b" stroke-width="17"/>
    <circle cx="60" cy="-66" r="16" fill="#1d1238" stroke="none"/>
    <path d="M38,-90 L60,-66" stroke-width="32" stroke-linecap="butt"/>
    <path d="M38,-90 L60,-66" stroke="#f2c79b" stroke-width="17"/>
    <circle cx="62" cy="-38" r="15" fill="#f2c79b"/>
    <path d="M60,-66 L61,-48" stroke-width="32" stroke-linecap="butt"/>
    <path d="M60,-66 L62,-42" stroke="#f2c79b" stroke-width="17"/>
  </g>
  <g id="hedgehogHead" stroke-width="10">
    <path d="M-73,-110 L-105,-115 L-86,-141 L-114,-158 L-86,-175 L-105,-200 L-73,-205 L-81,-236 L-49,-229 L-44,-260 L-18,-242 L0,-268 L18,-242 L44,-260 L49,-229 L81,-236 L73,-205 L105,-200 L86,-175 L114,-158 L86,-141 L105,-115 L73,-110 Z" fill="#7a4f63"/>
    <path d="M-68,-129 L-93,-140 L-74,-160 L-92,-180 L-66,-190 L-74,-216 L-46,-215 L-40,-240 L-16,-228 L0,-249 L16,-228 L40,-240 L46,-215 L74,-216 L66,-190 L92,-180 L74,-160 L93,-140 L68,-129 Z" fill="#b07a7c" stroke="none"/>
    <path d="M-71,-172 C-80,-128 -48,-100 0,-100 C48,-100 80,-128 71,-172 L58,-190 L47,-177 L33,-198 L17,-182 L0,-201 L-17,-182 L-33,-198 L-47,-177 L-58,-190 Z" fill="#f2c79b" stroke="none"/>
    <path d="M0,-164 C22,-164 46,-142 50,-122 C34,-108 16,-104 0,-104 C-16,-104 -34,-108 -50,-122 C-46,-142 -22,-164 0,-164 Z" fill="#fff3df" stroke="none"/>
    <path d="M-71,-172 C-80,-128 -48,-100 0,-100 C48,-100 80,-128 71,-172" fill="none"/>
    <path d="M-65,-194 v0 M65,-194 v0" stroke-width="40"/>
    <path d="M-65,-194 v0 M65,-194 v0" stroke="#f2c79b" stroke-width="16"/>
    <path d="M-54,-136 h6 M54,-136 h-6" stroke="#ff8f7a" stroke-width="16"/>
    <ellipse cx="0" cy="-147" rx="15" ry="12" fill="#1d1238" stroke="none"/>
  </g>
  <g id="hedgehogNormal">
    <ellipse cx="-32" cy="-165" rx="14" ry="19" fill="#1d1238" stroke="none"/>
    <ellipse cx="32" cy="-165" rx="14" ry="19" fill="#1d1238" stroke="none"/>
    <path d="M-27,-173 v0 M37,-173 v0" stroke="#fff" stroke-width="11"/>
    <path d="M-11,-126 Q0,-116 11,-126" fill="none" stroke-width="8"/>
  </g>
  <g id="hedgehogWinning">
    <path d="M-47,-159 Q-32,-180 -18,-159 M47,-159 Q32,-180 18,-159" fill="none" stroke-width="10"/>
    <path d="M-19,-130 Q0,-123 19,-130 Q19,-106 0,-106 Q-19,-106 -19,-130 Z" fill="#c2477f" stroke-width="7"/>
  </g>
  <g id="hedgehogLosing">
    <path d="M-46,-178 L-22,-165 L-46,-152 M46,-178 L22,-165 L46,-152" fill="none" stroke-width="10"/>
    <path d="M-17,-119 Q-11,-128 -5,-120 T6,-120 T17,-121" fill="none" stroke-width="8"/>
  </g>
  <g id="pointer">
    <path d="M-13,58 V8 A13,13 0 0 1 13,8 V40 L44,47 Q58,51 56,66 L50,96 Q46,112 30,112 H2 Q-10,112 -18,100 L-42,68 Q-46,58 -37,53 Q-29,50 -22,57 Z" fill="#fff3df"/>
    <path d="M13,44 V58 M30,46 V60" stroke-width="5"/>
  </g>
  <g id="otterHead" stroke-width="10">
    <path d="M-70,-316 v0 M70,-316 v0" stroke-width="44"/>
    <path d="M-70,-316 v0 M70,-316 v0" stroke="#a8714f" stroke-width="20"/>
    <path d="M0,-350 C46,-350 74,-328 78,-296 C100,-282 102,-250 82,-232 C60,-214 30,-208 0,-208 C-30,-208 -60,-214 -82,-232 C-102,-250 -100,-282 -78,-296 C-74,-328 -46,-350 0,-350 Z" fill="#a8714f"/>
    <path d="M0,-284 C30,-292 76,-282 80,-256 C74,-222 34,-214 0,-214 C-34,-214 -74,-222 -80,-256 C-76,-282 -30,-292 0,-284 Z" fill="#fff3df" stroke="none"/>
    <path d="M-14,-344 C-6,-366 18,-368 34,-352" fill="none" stroke-width="28"/>
    <path d="M-14,-344 C-6,-366 18,-368 34,-352" fill="none" stroke="#a8714f" stroke-width="9"/>
    <path d="M-56,-256 L-108,-264 M-56,-244 L-104,-236 M56,-256 L108,-264 M56,-244 L104,-236" stroke-width="6"/>
    <path d="M-22,-281 Q0,-292 22,-281 Q18,-260 0,-258 Q-18,-260 -22,-281 Z" fill="#1d1238" stroke="none"/>
  </g>
  <g id="otterNormal">
    <ellipse cx="-40" cy="-299" rx="13" ry="17" fill="#1d1238" stroke="none"/>
    <ellipse cx="40" cy="-299" rx="13" ry="17" fill="#1d1238" stroke="none"/>
    <path d="M-35,-305 v0 M45,-305 v0" stroke="#fff" stroke-width="10"/>
    <path d="M-59,-310 Q-40,-322 -24,-310 M59,-310 Q40,-322 24,-310" fill="none" stroke-width="9"/>
    <path d="M-24,-246 Q-12,-232 0,-246 Q12,-232 24,-246" fill="none" stroke-width="8"/>
  </g>
  <g id="otterWinning">
    <path d="M-56,-296 Q-40,-318 -24,-296 M56,-296 Q40,-318 24,-296" fill="none" stroke-width="10"/>
    <path d="M-22,-250 Q0,-243 22,-250 Q24,-218 0,-218 Q-24,-218 -22,-250 Z" fill="#c2477f" stroke-width="8"/>
  </g>
  <g id="otterLosing">
    <path d="M-55,-314 L-29,-300 L-55,-286 M55,-314 L29,-300 L55,-286" fill="none" stroke-width="10"/>
    <path d="M-22,-234 Q-14,-245 -7,-235 T8,-235 T22,-236" fill="none" stroke-width="9"/>
  </g>
  <g id="frogHead" stroke-width="10">
    <path d="M0,-252 C12,-252 20,-250 28,-247 C28,-288 86,-290 86,-244 C104,-232 114,-214 112,-198 C108,-166 60,-152 0,-152 C-60,-152 -108,-166 -112,-198 C-114,-214 -104,-232 -86,-244 C-86,-290 -28,-288 -28,-247 C-20,-250 -12,-252 0,-252 Z" fill="#7fcf6b"/>
    <path d="M-104,-188 C-60,-166 60,-166 104,-188 C96,-166 56,-158 0,-158 C-56,-158 -96,-166 -104,-188 Z" fill="#fff3df" stroke="none"/>
    <path d="M-20,-258 L-24,-300 Q0,-308 24,-300 L20,-258 Z" fill="#c2477f"/>
    <path d="M-22,-256 H22" stroke-width="30"/>
    <path d="M-22,-256 H22" stroke="#c2477f" stroke-width="9"/>
  </g>
  <g id="frogNormal">
    <circle cx="-56" cy="-248" r="22" fill="#fff" stroke="none"/>
    <circle cx="56" cy="-248" r="22" fill="#fff" stroke="none"/>
    <ellipse cx="-52" cy="-246" rx="13" ry="15" fill="#1d1238" stroke="none"/>
    <ellipse cx="52" cy="-246" rx="13" ry="15" fill="#1d1238" stroke="none"/>
    <path d="M-74,-198 Q-60,-182 0,-180 Q60,-182 74,-198" fill="none" stroke-width="9"/>
  </g>
  <g id="frogWinning">
    <path d="M-73,-240 Q-56,-264 -39,-240 M73,-240 Q56,-264 39,-240" fill="none" stroke-width="10"/>
    <path d="M-72,-202 Q0,-188 72,-202 Q60,-160 0,-160 Q-60,-160 -72,-202 Z" fill="#ff6f61" stroke-width="8"/>
  </g>
  <g id="frogLosing">
    <path d="M-70,-262 L-44,-248 L-70,-234 M70,-262 L44,-248 L70,-234" fill="none" stroke-width="10"/>
    <path d="M-62,-188 Q-46,-202 -31,-189 T0,-189 T31,-189 T62,-190" fill="none" stroke-width="9"/>
  </g>
`);
