export { BadAudioScreen as default } from '@/lab/read-aloud/bad-audio-screen';
