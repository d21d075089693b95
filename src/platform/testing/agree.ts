import { act } from '@testing-library/react-native';
import { Alert } from 'react-native';

/** Says yes to the question that was asked last. The test stands in for `Alert.alert`. */
export const agree = () => act(async () => jest.mocked(Alert.alert).mock.lastCall?.[2]?.[1]?.onPress?.());
