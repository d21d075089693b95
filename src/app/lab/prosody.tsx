export { ProsodyScreen as default } from '@/lab/drills/prosody/prosody-screen';
