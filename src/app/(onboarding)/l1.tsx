export { L1Screen as default } from '@/shell/onboarding/l1-screen';
