import type { ReactNode } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useWindowDimensions } from '@/core/layout/windowMetrics';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreCheckBox } from '@/core/ui/CoreCheckBox';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { FormInput } from '@/core/ui/inputs/FormInput';
import { FormPage } from '@/core/ui/pages/FormPage';
import { SelectorInput } from '../SelectorInput';
import type { TaxType } from '../taxConfigurations';
import { LONGEST_TAX_ID } from '../taxIdentifiers';

const nativeProperties = { autoCapitalize: 'characters', autoCorrect: false, spellCheck: false, autoComplete: 'off' } as const;

type Props = {
  title: string;
  description?: string;
  types: readonly TaxType[];
  type: TaxType | undefined;
  onTypeChange?: (type: TaxType) => void;
  text: string;
  onTextChange: (text: string) => void;
  minLength?: number;
  /** What may stand in the number's place; with one of them chosen, the field makes way. */
  alternatives: readonly { id: string; title: string }[];
  chosenAlternative?: string;
  onAlternativeChange: (id: string | undefined) => void;
  missing?: string;
  button: { text: string; onPress: () => void; loading?: boolean };
  inputTestID: string;
  /** Where there is no example of such a number. */
  inputLabelKey: string;
  finePrint?: string;
};

/** On a smaller phone the keyboard would push the question out of sight before it can be read. */
const LEAST_HEIGHT_WITH_KEYBOARD = 690;

/** Asks for one number of an authority. */
export function TaxIdPage({
  type,
  types,
  onTypeChange,
  text,
  onTextChange,
  alternatives,
  chosenAlternative,
  onAlternativeChange,
  inputTestID,
  inputLabelKey,
  minLength = 0,
  missing,
  ...page
}: Props): ReactNode {
  const translate = useTranslate();
  const isLeftOut = chosenAlternative !== undefined;
  const { height } = useWindowDimensions();
  const label = translate([`Taxes.id.inputPlaceholder.${type?.descriptionKey}`, inputLabelKey]);
  const { length } = text.trim();
  return (
    <FormPage {...page} missing={missing && length > 0 ? translate(length < minLength ? 'Error.tooShort' : 'Error.invalid') : missing}>
      {onTypeChange && types.length > 1 && (
        <SelectorInput
          label={translate('Taxes.id.type')}
          items={types.map((each) => ({
            id: each.type,
            title: translate([`Taxes.id.name.${each.descriptionKey}`, 'Taxes.id.name.tax-id']),
          }))}
          selectedItemId={type?.type}
          onValueChange={(id) => onTypeChange(types.find((each) => each.type === id)!)}
          testID="input-tax-id-type"
        />
      )}
      <CoreAnimations.Collapsible collapsed={isLeftOut}>
        <FormInput
          testID={inputTestID}
          label={label}
          value={text}
          onChange={onTextChange}
          maxLength={LONGEST_TAX_ID}
          editable={!isLeftOut}
          autoFocusWhenEmpty={!isLeftOut && height >= LEAST_HEIGHT_WITH_KEYBOARD}
          returnKeyType="done"
          onSubmit={missing === undefined ? page.button.onPress : undefined}
          textContentType="none"
          disableAutoFill
          nativeTextInputProperties={nativeProperties}
        />
      </CoreAnimations.Collapsible>
      {alternatives.map(({ id, title }) => {
        const isChosen = id === chosenAlternative;
        return (
          <CoreRow
            key={id}
            testID={id}
            role="checkbox"
            aria-checked={isChosen}
            onPress={() => onAlternativeChange(isChosen ? undefined : id)}
            gap={10}
            paddingVertical={6}
          >
            <CoreCheckBox state={isChosen ? 'checked' : 'unchecked'} />
            <CoreText.ContentLight flex={1} lineHeight="compact">
              {title}
            </CoreText.ContentLight>
          </CoreRow>
        );
      })}
    </FormPage>
  );
}
