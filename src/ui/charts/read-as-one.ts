export { readAsOne } from '@/platform/read-as-one';
