export { BadAudioScreen as default } from '@/lab/bad-audio-screen';
