export { MeScreen as default } from '@/account/me/me-screen';
