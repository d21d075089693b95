export { PathScreen as default } from '@/path/map/path-screen';
