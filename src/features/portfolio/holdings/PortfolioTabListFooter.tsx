import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { portfolioReorderSectionsScreen } from '../sections/portfolioReorderSectionsScreen';
import { PortfolioTabHorizontalSeparator } from './portfolioSeparators';

/** Leads to the order of the sections above. */
export const PortfolioTabListFooter = () => (
  <CoreView paddingBottom={30}>
    <PortfolioTabHorizontalSeparator />
    <CoreButton.TextMedium
      alignSelf="center"
      marginTop={15}
      text={useTranslate()('UIControls.reorderScreen')}
      onPress={portfolioReorderSectionsScreen.useOpen()}
      testID="portfolio-reorder"
    />
  </CoreView>
);
