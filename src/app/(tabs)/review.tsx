import { NotThereYet } from '@/shell/not-there-yet';

export default () => <NotThereYet tab="review" />;
