export { LanguagesScreen as default } from '@/account/languages/languages-screen';
