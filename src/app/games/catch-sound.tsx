export { CatchSoundScreen as default } from '@/lab/game/catch-sound-screen';
