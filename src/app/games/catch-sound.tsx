export { CatchSoundScreen as default } from '@/lab/catch-sound-screen';
