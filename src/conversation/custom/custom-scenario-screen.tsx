import { router } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import type { CustomScenarioKind } from '@/services/http/conversation/scenarios.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { useStillHere } from '@/shell/navigation/still-here';
import { Banner, Button, Header, Screen, Text } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { conversationHref } from '../links';
import { InterviewFields, RolePlayFields } from './fields';
import { BRIEF_MIN, draftOf, EMPTY_FORM, type FormProblem, problemOf } from './scenario-form';

/** The learner describes a role play or a job interview of their own, and starts it. */
export function CustomScenarioScreen({ kind }: { kind: CustomScenarioKind }) {
  const { t } = useTranslation();
  const goBack = useGoBack('/conversation');
  const isStillHere = useStillHere();
  const [form, setForm] = useState(EMPTY_FORM);
  const [isBusy, setBusy] = useState(false);
  const [problem, setProblem] = useState<FormProblem | null>(null);
  const texts = kind === 'interview' ? 'interview' : 'customScenario';
  const Fields = kind === 'interview' ? InterviewFields : RolePlayFields;
  useGuide(texts);

  async function submit() {
    const draft = draftOf(kind, form);
    if (!draft) return setProblem('tooShort');
    setBusy(true);
    setProblem(null);
    try {
      const { id } = await services.scenarios.createCustom(draft);
      if (isStillHere()) router.replace(conversationHref({ scenarioId: id, custom: true }));
    } catch (error) {
      logFailure('customScenario.create', error);
      setProblem(problemOf(error));
    }
    setBusy(false);
  }

  return (
    <Screen
      avoidKeyboard
      spacing={16}
      footer={
        <>
          {/* Beside the button: below the fields it would be out of sight on most phones. */}
          {problem && <Banner variant="warn" message={t(`customScenario.${problem}`, { min: BRIEF_MIN })} />}
          <Button label={t(`${texts}.start`)} disabled={isBusy} onPress={() => void submit()} />
        </>
      }
    >
      <Header leading="back" onLeadingPress={goBack} />
      <View style={styles.intro}>
        <Text variant="h2" accessibilityRole="header">
          {t(`${texts}.title`)}
        </Text>
        <Text variant="bodyS" tone="muted">
          {t(`${texts}.intro`)}
        </Text>
      </View>
      <Fields form={form} onChange={(change) => setForm((last) => ({ ...last, ...change }))} />
    </Screen>
  );
}

const styles = StyleSheet.create({ intro: { gap: 6 } });
