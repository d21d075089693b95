export { DevAudio as default } from '@/voice/dev/dev-audio';
