import { useRef } from 'react';
import { ScrollView } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { CustomerDocumentConfig } from '@/core/schemas/activationState';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { Icon } from '@/core/ui/Icon';
import type { FormFieldHandle } from '@/core/ui/inputs/FormField';
import { TempFormInput } from '@/core/ui/inputs/TempFormInput';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useEventCallback } from '@/core/util/hooks';
import type { FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { FlowStepContent } from '@/features/flows/FlowStepContent';
import { completeFlowStep } from '@/features/flows/flowSteps';
import { useStepState } from '@/features/flows/useStepState';
import type { DocumentFile } from '@/features/verification/documentFiles';
import { DocumentPreview } from '@/features/verification/DocumentPreview';
import { selectDocumentScreen } from '@/features/verification/selectDocumentScreen';
import type { EvidenceState } from './evidence';

const TILE = { width: 110, height: 150 };
const names = { trades: 'MONTHLY_STATEMENT', portfolio: 'BANK_STATEMENT' } as const;
const getConfig = (criterion: keyof typeof names): CustomerDocumentConfig => ({
  id: 0,
  name: names[criterion],
  format: 'a4',
  backSideRequired: false,
});

const isFilled = (text: string) => text.trim().length > 1;
/** In the order to ask. */
const fields = [
  { name: 'role', isValid: isFilled },
  { name: 'employer', isValid: isFilled },
  { name: 'linkedin', isValid: (text: string) => /^(https?:\/\/)?([\w-]+\.)*linkedin\.com\/\S+$/i.test(text.trim()) },
] as const;

export function CriteriaEvidenceStepScreenContent({ route }: FlowStepScreenProps) {
  const translate = useTranslate();
  const [state, change] = useStepState<EvidenceState>(route.name);
  const { criterionType = 'trades', files = [] } = state;
  const shakeable = useShakeableRef();
  const inputs = useRef<Partial<Record<(typeof fields)[number]['name'], FormFieldHandle | null>>>({});
  const invalid = fields.filter(({ name, isValid }) => !isValid(state[name] ?? ''));
  const isExperience = criterionType === 'experience';

  const submit = () => {
    if (isExperience && invalid.length > 0) return invalid.forEach(({ name }) => inputs.current[name]?.validate());
    if (!isExperience && files.length === 0) return shakeable.current?.shake('documents');
    completeFlowStep(route.name);
  };
  return (
    <FlowStepContent
      route={route}
      contentContainerStyle={{ paddingHorizontal: 0 }}
      nextButtonCustomText={translate('pro-upgrade.upgrade-criteria.add-evidence')}
      isNextEnabled={isExperience ? invalid.length === 0 : files.length > 0}
      onNextPress={submit}
    >
      <GroupHeader size="xl" title={translate(`pro-upgrade.criteria.${criterionType}.title`)} />
      {isExperience ? (
        <CoreView paddingHorizontal={DefaultScrollViewPadding} gap={12}>
          {fields.map(({ name, isValid }) => (
            <TempFormInput
              key={name}
              inputType="string"
              ref={(handle: FormFieldHandle | null) => void (inputs.current[name] = handle)}
              label={translate(`pro-upgrade.experience.${name}`)}
              value={state[name] ?? ''}
              onChange={(text) => change({ [name]: text })}
              shouldValidate
              isRequired
              maxLength={200}
              validations={[{ isValid, error: translate('Error.invalid') ?? '' }]}
              keyboardType={name === 'linkedin' ? 'url' : 'default'}
              testID={`experience-${name}`}
            />
          ))}
        </CoreView>
      ) : (
        <>
          <CoreText.ContentLight marginHorizontal={DefaultScrollViewPadding} marginBottom={20}>
            {translate(`pro-upgrade.criteria.${criterionType}.hint`)}
          </CoreText.ContentLight>
          <CoreAnimations.Shakeable ref={shakeable}>
            <Files criterion={criterionType} files={files} onChange={(next) => change({ files: next })} />
          </CoreAnimations.Shakeable>
        </>
      )}
    </FlowStepContent>
  );
}

type FilesProps = { criterion: keyof typeof names; files: readonly DocumentFile[]; onChange: (files: readonly DocumentFile[]) => void };

function Files({ criterion, files, onChange }: FilesProps) {
  const translate = useTranslate();
  const add = useEventCallback((file: DocumentFile) => onChange([...files, file]));
  const open = selectDocumentScreen.useOpen({ config: getConfig(criterion), owner: 'pro-upgrade', onDone: add }, { strategy: 'modal' });
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={{ paddingHorizontal: 20, gap: 10 }}>
      {files.map((file) => (
        <CoreView key={file.uri} {...TILE} borderRadius={15} borderWidth={1} borderColor="stroke" overflow="hidden">
          <DocumentPreview file={file} {...TILE} />
          <CoreButton.Icon
            icon="ic_close"
            position="absolute"
            right={0}
            top={0}
            aria-label={translate('UIControls.remove')}
            onPress={() => onChange(files.filter((other) => other !== file))}
          />
        </CoreView>
      ))}
      <CoreView
        {...TILE}
        padding={10}
        gap={8}
        alignItems="center"
        justifyContent="center"
        borderRadius={15}
        borderWidth={1}
        borderColor="stroke"
        onPress={open}
        testID="add-document"
      >
        <Icon name="plus-size-default-outline-no-platform-mobile" size={24} color="brand" />
        <CoreText.DescriptionStrong color="brand" textAlign="center" lineHeight="compact">
          {translate('UIControls.addDocument')}
        </CoreText.DescriptionStrong>
      </CoreView>
    </ScrollView>
  );
}
