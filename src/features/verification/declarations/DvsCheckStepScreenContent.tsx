import { useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreCheckBox } from '@/core/ui/CoreCheckBox';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Tag } from '@/core/ui/Tag';
import { TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { useFlowStepCompleted } from '@/features/flows/flowSteps';
import { useStepState } from '@/features/flows/useStepState';
import { type DvsCheckData, type DvsConfig, type SupportedDvsCheckDocument, SupportedDvsCheckDocumentSchema } from '../dvsCheck';
import { getIsDvsDataComplete } from './dvsFields';
import { DvsForm, useDvsPatterns } from './DvsForm';

type HeaderProps = {
  allowedDocumentTypes: readonly SupportedDvsCheckDocument[];
  selectedDocument: SupportedDvsCheckDocument;
  setSelectedDocument: (type: SupportedDvsCheckDocument) => void;
};

function DvsCheckHeader({ allowedDocumentTypes, selectedDocument, setSelectedDocument }: HeaderProps) {
  const translate = useTranslate();
  if (allowedDocumentTypes.length === 1) {
    return (
      <CoreText.Heading role="heading" textAlign="center" marginVertical={30}>
        {translate(`identity-verification.dvs-check.${allowedDocumentTypes[0]!}`)}
      </CoreText.Heading>
    );
  }
  return (
    <CoreView marginHorizontal={-DefaultScrollViewPadding} marginBottom={10}>
      <CoreText.ContentLight textAlign="center" margin={DefaultScrollViewPadding}>
        {translate('identity-verification.dvs-check.title.v2')}
      </CoreText.ContentLight>
      <TagsHorizontalList
        TagComponent={Tag.Large}
        tags={allowedDocumentTypes.map((id) => ({ id, props: { text: translate(`identity-verification.dvs-check.${id}`), testID: id } }))}
        selectedTagId={selectedDocument}
        onTagPress={({ id }) => setSelectedDocument(SupportedDvsCheckDocumentSchema.parse(id))}
      />
    </CoreView>
  );
}

export type DvsStepInput = DvsConfig & {
  /** The details that were given last. */
  isRefused: boolean;
};
export type DvsState = { data: DvsCheckData; hasConsented?: boolean };

export function DvsCheckStepScreenContent({ route }: FlowStepScreenProps<DvsStepInput>) {
  const translate = useTranslate();
  const { allowedDocumentTypes, isRefused } = route.params;
  const [{ data, hasConsented = false }, change] = useStepState<DvsState>(route.name);
  const send = useFlowStepCompleted(route.name);
  const form = useRef<{ validate: () => void }>(null);
  const patterns = useDvsPatterns(data, route.params);
  const isComplete = getIsDvsDataComplete(data, patterns);
  const [isAsked, setAsked] = useState(false);
  const goOn = () => {
    setAsked(true);
    form.current?.validate();
    if (isComplete && hasConsented) send();
  };
  return (
    <FlowStepContent
      route={route}
      isNextEnabled={isComplete && hasConsented}
      onNextPress={goOn}
      bottomActionsProps={{
        description: isAsked && isComplete && !hasConsented ? translate('identity-verification.dvs-check.consent-missing') : undefined,
      }}
      headerContent={
        <>
          {isRefused && (
            <CoreText.ContentLight textAlign="center" color="warning">
              {translate('identity-verification.dvs-check.refused')}
            </CoreText.ContentLight>
          )}
          <DvsCheckHeader
            allowedDocumentTypes={allowedDocumentTypes}
            selectedDocument={data.type}
            // Another document's numbers mean something else: the form begins anew.
            setSelectedDocument={(type) => type !== data.type && change({ data: { type } })}
          />
        </>
      }
    >
      <DvsForm
        key={data.type}
        ref={form}
        data={data}
        onChange={(changes) => change({ data: { ...data, ...changes } })}
        patterns={patterns}
      />
      <CoreCheckBox
        marginTop={20}
        state={hasConsented ? 'checked' : 'unchecked'}
        onPress={() => change({ hasConsented: !hasConsented })}
        testID="dvs-consent"
        aria-label={translate('identity-verification.dvs-check.consent')}
        RightContentComponent={Consent}
      />
    </FlowStepContent>
  );
}

const Consent = () => (
  <CoreText.DescriptionLight flexShrink={1} marginLeft={10}>
    {useTranslate()('identity-verification.dvs-check.consent')}
  </CoreText.DescriptionLight>
);
