export { SoundMapScreen as default } from '@/lab/sound-map-screen';
