function onSongStart()
  makeLuaText('sung', 'Hey', 'red')
end
if curBeat == 4 or curBeat == 8 then
  triggerEvent('Change Character', 'dad', 'heron')
elseif curStep >= 64 and curStep < 68 then
  doTweenZoom('near', 'camGame', 1.2, 1)
if curStep % 16 == 0 then
  cameraShake('game', 0.1, 0.5)
