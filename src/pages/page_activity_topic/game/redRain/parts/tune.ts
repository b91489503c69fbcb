/** Semitones above the middle C, all of the pentatonic scale; `null` is a rest. */
const PHRASES = [
  [16, 19, 21, 19, 16, 14, 12, null], [14, 16, 19, 16, 14, 12, 9, null],
  [12, 14, 16, 19, 21, 24, 21, 19], [16, 19, 14, 16, 12, null, 12, null],
].flat()
const BEAT = 0.2
const ROUNDS = 3

function pluck(audio: AudioContext, semitone: number, at: number) {
  const tone = new OscillatorNode(audio, { type: 'triangle', frequency: 261.63 * 2 ** (semitone / 12) })
  const volume = new GainNode(audio)
  volume.gain.setValueAtTime(0.12, at).exponentialRampToValueAtTime(0.001, at + BEAT * 2)
  tone.connect(volume).connect(audio.destination)
  tone.start(at)
  tone.stop(at + BEAT * 2)
}

/** Starts the game's tune, which lasts as long as a whole game. Where the browser refuses sound, nothing is heard. */
export function playTune() {
  let audio: AudioContext | undefined
  try {
    audio = new AudioContext()
    for (let beat = 0; beat < PHRASES.length * ROUNDS; beat++) {
      const semitone = PHRASES[beat % PHRASES.length]
      if (semitone !== null) pluck(audio, semitone, audio.currentTime + beat * BEAT)
    }
  } catch (error) {
    console.warn('The game has no sound', error)
  }
  const step = (name: 'suspend' | 'resume' | 'close') => () => void audio?.[name]().catch(() => {})
  return { pause: step('suspend'), resume: step('resume'), stop: step('close') }
}
