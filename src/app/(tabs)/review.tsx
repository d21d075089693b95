import { NotThereYet } from '@/shell/frame/not-there-yet';

export default () => <NotThereYet tab="review" />;
