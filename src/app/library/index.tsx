export { LibraryScreen as default } from '@/tabs/library/library-screen';
