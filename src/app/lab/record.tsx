export { LabRecordScreen as default } from '@/lab/record-screen';
