import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationView } from '@/core/ui/components/PresentationView';
import type { FlowStepScreenProps } from './flowBehaviour';
import { FlowStepContent } from './FlowStepContent';

/** Stands for the screen of a step that isn't there yet: nothing leads on from it. */
export const UnbuiltStepScreen = ({ route }: FlowStepScreenProps) => (
  <FlowStepContent route={route} contentType="freeform" centerContentWhenNotScrollable>
    <PresentationView title={useTranslate()('main-tabs.setUpAccount.notYet')} />
  </FlowStepContent>
);
