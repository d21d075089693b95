export { ContactScreen as default } from '@/account/contact-screen';
