/*
 * Leads from an empty or restored form to a running conversation: the fields change the form, and
 * the button turns it into a draft, saves that and opens the scenario. `kind` picks the fields and
 * the texts, while the way of saving is the same for both. The form is finished only after a save
 * has succeeded, so a failure leaves it filled in for another try.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { CustomScenarioKind } from '@/services/http/conversation/scenarios.records';
import { conversationHref } from '@/shell/navigation/conversation-links';
import { useGoBack } from '@/shell/navigation/go-back';
import { useStillHere } from '@/shell/navigation/still-here';
import { useAction } from '@/shell/use-action';
import { useDraft } from '@/shell/use-draft';
import { Banner, Button, Header, PageTitle, Screen } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { InterviewFields, RolePlayFields } from './fields';
import { createScenarioSaver } from './save-scenario';
import { BRIEF_MIN, draftOf, problemOf, restoreForm } from './scenario-form';

/** The learner describes a role play or a job interview of their own, and starts it. */
export function CustomScenarioScreen({ kind }: { kind: CustomScenarioKind }) {
  const { t } = useTranslation();
  const goBack = useGoBack('/conversation');
  const isStillHere = useStillHere();
  const { value: form, change, finish } = useDraft('scenario', kind, restoreForm);
  const [isTooShort, setTooShort] = useState(false);
  // Made once, from the form as it stood on mounting. An earlier visit may have sent that very
  // draft, so the saver looks for it in the list before saving it again. Made on each render, it
  // would take what was just typed for something left behind.
  const [save] = useState(() => createScenarioSaver(draftOf(kind, form)));
  const { busy, failure, run } = useAction();
  // A short text goes first, since `submit` then returns before `run` and an older failure may
  // still stand.
  const problem = isTooShort ? 'customScenario.tooShort' : failure && problemOf(failure.error);
  const texts = kind === 'interview' ? 'interview' : 'customScenario';
  const Fields = kind === 'interview' ? InterviewFields : RolePlayFields;
  useGuide(texts);

  async function submit() {
    const draft = draftOf(kind, form);
    // Set on each press, so the warning goes as soon as a draft is long enough.
    setTooShort(draft === null);
    if (draft === null) return;
    await run('customScenario.create', async () => {
      const { id } = await save(draft);
      // Done even if the learner has left meanwhile, for the scenario is saved by now; only the
      // navigation depends on the screen still being there.
      finish();
      // Replaced, so that going back from the conversation doesn't lead into the form again.
      if (isStillHere()) router.replace(conversationHref({ scenarioId: id, custom: true }));
    });
  }

  return (
    <Screen
      avoidKeyboard
      spacing={16}
      footer={
        <>
          {/* Beside the button: below the fields it would be out of sight on most phones. */}
          {problem && <Banner variant="warn" message={t(problem, { min: BRIEF_MIN })} />}
          <Button label={t(`${texts}.start`)} disabled={busy} onPress={() => void submit()} />
        </>
      }
    >
      <Header leading="back" onLeadingPress={goBack} />
      <PageTitle variant="h2" subVariant="bodyS" title={t(`${texts}.title`)} sub={t(`${texts}.intro`)} />
      <Fields form={form} onChange={change} />
    </Screen>
  );
}
