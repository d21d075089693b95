export { DataLicensesScreen as default } from '@/writing/data-licenses-screen';
