/*
 * Shows one figure of a company, and below it, indented, the rows it is made of, by rendering
 * itself again. Each row measures its own width and puts name and value side by side or one above
 * the other.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import type { PressAction } from '@/core/ui/pressAction';
import { Dash } from '@/core/util/symbols';
import type { CompanyDetailsRow } from '../companyDetails';
import { getCompanyFieldValueText } from './getCompanyFieldValueText';

export const CompanyDetailsRowItemPresets = { horizontalLayoutMinWidth: 300 } as const;

/**
 * Inner rows get only `variant` and `loading` from their parent, so a press action or an underline
 * stays with the outer row.
 */
type Props = {
  row: CompanyDetailsRow;
  variant?: 'compact';
  loading?: boolean;
  isLast?: boolean;
  onValueAreaPress?: PressAction;
  valueUnderline?: boolean;
};

/** A figure of a company with its name, and what it is made of beneath it. */
export function CompanyDetailsRowItem({ row, variant, loading, isLast, onValueAreaPress, valueUnderline }: Props) {
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  // Starts out side by side until the first layout is measured. Inner rows are 15 narrower: in a
  // row of 310 they have 295, which is below 300, so they stack while their parent doesn't.
  const [isNarrow, setIsNarrow] = useState(false);
  const title = translate(row.title);
  // The service may send figures that have no name here yet. Placeholders need none.
  if (!title && !loading) return null;
  // A row without a value stays without one, while a value that gives no text shows a dash.
  const item = {
    loading,
    keyText: row.important && title ? `<b><h>${title}</h></b>` : title,
    valueText: row.value && (getCompanyFieldValueText(row.value, languageCode) || Dash),
    variant,
    onValueAreaPress,
    valueUnderline,
  };
  return (
    <CoreView
      onLayout={({ nativeEvent }) => setIsNarrow(nativeEvent.layout.width < CompanyDetailsRowItemPresets.horizontalLayoutMinWidth)}
      marginBottom={isLast ? 0 : undefined}
    >
      {isNarrow ? (
        <KeyValueItem.Vertical {...item} paddingVertical={5} />
      ) : (
        <KeyValueItem.HorizontalV2 {...item} ValueComponent={row.important ? CoreText.DescriptionStrong : undefined} />
      )}
      {row.rows && (
        <CoreView paddingLeft={15}>
          {row.rows.map((inner) => (
            <CompanyDetailsRowItem key={inner.title} row={inner} variant={variant} loading={loading} />
          ))}
        </CoreView>
      )}
    </CoreView>
  );
}
