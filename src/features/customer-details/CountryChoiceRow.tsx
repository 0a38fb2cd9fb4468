/*
 * Draws a row with a label and the name of a country, and opens a list of countries on a press. It
 * keeps no choice of its own: the code comes in through the props and another one goes out through
 * `onCountrySelect`, so the row changes only when its caller passes the new code back.
 */
import { getCountryNameFromCode } from '@/core/l10n/countries';
import { useTranslate } from '@/core/l10n/useTranslate';
import { LabelValuePair } from '@/core/ui/components/LabelValuePair';
import { selectCountryScreen } from '@/core/ui/components/selectCountryScreen';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';

type Props = {
  label: string;
  countryCode: string | undefined;
  countries: readonly { id: string; title: string }[];
  onCountrySelect: (countryCode: string) => void;
  testID: string;
};

const DownArrow = () => <Icon name="direction-direction-down-thickness-default" size={16} color="altIcon" />;

/** Shows the chosen country, and opens the list of them. As wide as its page. */
export function CountryChoiceRow({ label, countryCode, countries, onCountrySelect, testID }: Props) {
  const translate = useTranslate();
  // With 'DE' chosen, picking 'DE' again reports nothing, while 'FR' reports 'FR'. Callers can
  // take each call as a real change.
  const list = selectCountryScreen.useOpen(() => ({
    countries,
    selectedCountryCode: countryCode,
    // Another country forgets what was entered for the one before.
    onCountrySelect: (code) => void (code !== countryCode && onCountrySelect(code)),
  }));
  // Only the left is padded here, so that the separator runs on to the right edge. The pair above
  // it brings its own right padding.
  return (
    <CoreView paddingLeft={DefaultScrollViewPadding}>
      <LabelValuePair
        labelText={label}
        valueText={countryCode ? getCountryNameFromCode(countryCode, translate) : translate('TaxCountry.select')}
        RightContent={DownArrow}
        onPress={list}
        paddingVertical={12}
        paddingRight={DefaultScrollViewPadding}
        testID={testID}
      />
      <HorizontalSeparator />
    </CoreView>
  );
}
