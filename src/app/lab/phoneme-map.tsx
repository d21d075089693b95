export { SoundMapScreen as default } from '@/lab/drills/sound-map/sound-map-screen';
