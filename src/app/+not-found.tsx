import { Redirect } from 'expo-router';

/** An address without a screen leads back to the start. */
export default () => <Redirect href="/" />;
