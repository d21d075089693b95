export { LabRecordScreen as default } from '@/lab/read-aloud/record-screen';
