export { MicCheckScreen as default } from '@/account/mic-check/mic-check-screen';
