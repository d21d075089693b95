export { ExploreScreen as default } from '@/path/explore/explore-screen';
