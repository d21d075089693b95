export { SizeTestScreen as default } from '@/vocab/progress/size-test/size-test-screen';
