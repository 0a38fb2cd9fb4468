import type { TextStyle } from 'react-native';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { CoreTextProps } from '../CoreText';

export type InfoFlyoutProps = Pick<CoreTextProps, 'linkMatchRaw' | 'linkStripSchema' | 'linkShortening' | 'onLinkPress'> & {
  title?: string;
  /** May hold markup and links. */
  text: string;
  titleNumberOfLines?: number;
  textAlign?: TextStyle['textAlign'];
};

/** A short explanation. */
export const infoFlyout = registerFlyout<InfoFlyoutProps>({
  id: 'info',
  getLabel: (translate, { title }) => title ?? translate('Accessibility.info'),
  header: {
    getTitle: (_translate, { title, titleNumberOfLines = 0 }, presentation) =>
      title && presentation !== 'anchored' ? { text: title, numberOfLines: titleNumberOfLines } : undefined,
    titleTestID: 'info-flyout-title',
  },
  content: lazy(() => import('./InfoFlyoutContent').then((module) => module.InfoFlyoutContent)),
  layout: { type: 'condition', if: { minWidth: 690 }, then: { type: 'anchored', maxWidth: 390 }, else: { type: 'flyout' } },
});
