export { ProsodyScreen as default } from '@/lab/prosody-screen';
