import type { PlacementPart } from '@/services/http/placement/placement.records';
import { useGuide } from '@/voice/guide/use-guide';
import { FormGate } from '../parts/form-gate';
import { TestPart } from '../parts/test-part';
import { hasItems, partsOf, type Test } from '../whats-left';
import { OnboardingTest } from './walk';

export const ListenPickScreen = () => <PartScreen step="placementListen" id="listen" />;
export const PlacementScreen = () => <PartScreen step="placement" id="read" />;
export const AnswerScreen = () => <PartScreen step="placementAnswer" id="answer" />;

function counterOf(id: PlacementPart, test: Test) {
  const parts = partsOf(test);
  return parts.includes(id) ? { n: parts.indexOf(id) + 1, total: parts.length } : undefined;
}

function PartScreen({ step, id }: { step: 'placementListen' | 'placement' | 'placementAnswer'; id: PlacementPart }) {
  useGuide(step);
  return (
    <OnboardingTest step={step}>
      {({ onRedo: _, ...ways }) => (
        <FormGate when={(test) => hasItems(id, test)} onSkip={ways.onSkip} onExit={ways.onExit}>
          {(test) => <TestPart {...ways} id={id} test={test} part={counterOf(id, test)} />}
        </FormGate>
      )}
    </OnboardingTest>
  );
}
