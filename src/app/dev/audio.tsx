export { DevAudio as default } from '@/voice/dev-audio';
