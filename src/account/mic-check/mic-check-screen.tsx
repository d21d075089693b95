/*
 * Puts together the permission, the choice of microphone and the test, and holds the state they
 * share. Nothing but the permission appears until it is granted. The test reports its state and
 * level through the setters, and when the recorder is refused it has the permission read again,
 * which changes the cards shown.
 */
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { micInputs } from '@/sound/recorder/mic-inputs';
import { Screen } from '@/ui';
import { useScreenSeen } from '@/voice/use-screen-seen';
import { SettingsHeader } from '../settings-header';
import { InputCard } from './input-card';
import { createMicTest, type MicTestState } from './mic-test';
import { PermissionCard } from './permission-card';
import { TestCard } from './test-card';
import { useMicrophone } from './use-microphone';

/** For a learner who speaks and isn't heard. */
export function MicCheckScreen() {
  const { t } = useTranslation();
  const { microphone, readAgain, ask } = useMicrophone();
  const [state, setState] = useState<MicTestState>({ kind: 'idle' });
  const [level, setLevel] = useState(0);
  const [isChoosing, setChoosing] = useState(false);
  // Made once and kept across renders, since the running test lives inside it. Another instance
  // couldn't cancel that run.
  const [test] = useState(() => createMicTest({ onState: setState, onLevel: setLevel, onRefused: readAgain }));
  // In the background no timer would close the microphone.
  const isSeen = useScreenSeen();
  // The cancel is the effect's cleanup: it runs when the screen goes out of sight or unmounts, and
  // does nothing if no test is running.
  useEffect(() => (isSeen ? test.cancel : undefined), [isSeen, test]);

  const choose = async (id: string | null) => {
    // The card is disabled only once the recording has begun. While the microphone is still
    // opening a choice gets through, and that test has to be given up first.
    test.cancel();
    await micInputs.choose(id);
    // The result told of the microphone used before. The inputs are read again only after the
    // choice is stored.
    setState({ kind: 'idle' });
    readAgain();
  };

  return (
    <Screen spacing={16} followsEnd={state.kind !== 'idle' && !isChoosing}>
      <SettingsHeader title={t('micCheck.title')} sub={t('micCheck.intro')} />
      {microphone && <PermissionCard permission={microphone.permission} onAllow={() => void ask()} />}
      {microphone?.permission === 'granted' && (
        <>
          <InputCard
            inputs={microphone.inputs}
            disabled={state.kind === 'recording'}
            isChoosing={isChoosing}
            setChoosing={setChoosing}
            onChoose={(id) => void choose(id)}
          />
          <TestCard state={state} level={level} onRecord={() => test.start(microphone.inputs.current)} />
        </>
      )}
    </Screen>
  );
}
