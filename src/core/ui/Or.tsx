import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from './CoreText';
import { CoreRow, type CoreViewProps, type MarginKey } from './CoreView';
import { HorizontalSeparator } from './separators';

type Props = Pick<CoreViewProps, MarginKey | 'style'>;

/** Between two ways to go on. */
export function Or(props: Props) {
  const t = useTranslate();
  return (
    <CoreRow {...props} height={30}>
      <HorizontalSeparator flex={1} />
      <CoreText.Caption marginHorizontal={10}>{t('UIControls.or')}</CoreText.Caption>
      <HorizontalSeparator flex={1} />
    </CoreRow>
  );
}
