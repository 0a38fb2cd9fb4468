import { useState } from 'react';
import { openDocument } from '@/core/documents/openDocument';
import { PdfPreview } from '@/core/documents/PdfPreview';
import { getCountryNameFromCode } from '@/core/l10n/countries';
import { useTranslate } from '@/core/l10n/useTranslate';
import { SelectableList } from '@/core/ui/components/SelectableList';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useOnce } from '@/core/util/hooks';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { useFlowStepCompleted } from '@/features/flows/flowSteps';
import { useStepState } from '@/features/flows/useStepState';
import { type W8CountryAnswer, type W8Form, getW8FormPdfUrl, w8CountryAnswers } from '../w8Form';

type HeaderProps = { titleText: string; pdfUrl: string; onViewFormPress: () => void };

function W8FormScreenHeader({ titleText, pdfUrl, onViewFormPress }: HeaderProps) {
  const translate = useTranslate();
  const source = useOnce(pdfUrl);
  return (
    <CoreView>
      <CoreText.ContentLight textAlign="center" marginTop={5} marginBottom={15}>
        {titleText}
      </CoreText.ContentLight>
      <CoreView
        flexDirection="row"
        gap={10}
        borderRadius={20}
        paddingVertical={10}
        paddingLeft={20}
        paddingRight={10}
        backgroundColor="altBackground"
      >
        <CoreView flex={1} alignItems="flex-start" paddingTop={5}>
          <CoreText.Subheading role="heading">{translate('W8benFill.navTitle')}</CoreText.Subheading>
          <CoreText.FinePrint>{translate('identity-verification.sign-w8.filled.description')}</CoreText.FinePrint>
          <CoreButton.OutlinedTiny
            alignSelf="flex-start"
            marginVertical={10}
            text={translate('UIControls.viewForm')}
            onPress={onViewFormPress}
          />
        </CoreView>
        <CoreView
          aria-hidden
          width={100}
          height={130}
          paddingTop={5}
          borderRadius={15}
          overflow="hidden"
          pointerEvents="none"
          backgroundColor="white"
        >
          <PdfPreview source={source} fitPolicy="width" disableScaling pointerEvents="none" loadingIndicatorSize="small" />
        </CoreView>
      </CoreView>
    </CoreView>
  );
}

type QuestionProps = { countryCode: string; selected: W8CountryAnswer | undefined; onSelect: (answer: W8CountryAnswer) => void };

function W8CountryOfResidenceQuestion({ countryCode, selected, onSelect }: QuestionProps) {
  const translate = useTranslate();
  const country = getCountryNameFromCode(countryCode, translate);
  return (
    <CoreView marginTop={10} marginHorizontal={-DefaultScrollViewPadding}>
      <GroupHeader
        title={translate('identity-verification.sign-w8.select-country.title')}
        description={translate('identity-verification.sign-w8.select-country.description')}
      />
      <SelectableList
        noScroll
        items={w8CountryAnswers.map((id) => ({
          id,
          title: translate(`identity-verification.sign-w8.select-country.${id}`, { country }),
          testID: id,
        }))}
        selectedItemId={selected}
        onSelect={(id) => onSelect(id as W8CountryAnswer)}
      />
    </CoreView>
  );
}

export type W8Answer = { countryOfResidence?: W8CountryAnswer };

/** Why the one that was signed last was refused. */
export type W8StepInput = W8Form & { feedback?: string };

export function SignW8StepScreenContent({ route }: FlowStepScreenProps<W8StepInput>) {
  const translate = useTranslate();
  const { countryCode, eligibleForReducedRate, feedback } = route.params;
  const [{ countryOfResidence }, change] = useStepState<W8Answer>(route.name);
  const sign = useFlowStepCompleted(route.name);
  const [isAsked, setAsked] = useState(false);
  const isComplete = !eligibleForReducedRate || countryOfResidence !== undefined;
  const pdfUrl = getW8FormPdfUrl();
  return (
    <FlowStepContent
      route={route}
      nextButtonCustomText={translate('identity-verification.sign-w8.sign')}
      isNextEnabled={isComplete}
      onNextPress={() => (isComplete ? sign() : setAsked(true))}
      bottomActionsProps={{
        description: translate(
          isAsked && !isComplete ? 'identity-verification.sign-w8.country-missing' : 'identity-verification.sign-w8.declaration',
        ),
      }}
    >
      <W8FormScreenHeader
        titleText={feedback ?? translate('identity-verification.sign-w8.title')}
        pdfUrl={pdfUrl}
        onViewFormPress={() => openDocument({ type: 'webview', url: pdfUrl, title: translate('W8benFill.navTitle') })}
      />
      {eligibleForReducedRate && (
        <W8CountryOfResidenceQuestion
          countryCode={countryCode}
          selected={countryOfResidence}
          onSelect={(answer) => change({ countryOfResidence: answer })}
        />
      )}
    </FlowStepContent>
  );
}
