/*
 * Shows a skeleton until the tab is first focused and the community library from then on. A
 * pressed pie goes to the copying screen with what the list knows of it, its average return under
 * another name.
 */
import { useRef } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { SocialPieLibraryTab, SocialPieLibraryTabSkeleton } from '@/features/social/SocialPieLibraryTab';
import { copySocialPieOverviewScreen } from '../copy-social/copySocialPieScreens';

/** The community's pies, to copy one. Nothing is asked for before somebody looks. */
export function ChooseSocialPieTab({ isFocused }: { isFocused: boolean }) {
  const translate = useTranslate();
  const wasFocused = useRef(false);
  // The ref turns from false to true once and never back, so leaving the tab keeps the library
  // mounted. A change of isFocused renders by itself, so no state is needed.
  wasFocused.current ||= isFocused;
  if (!wasFocused.current) return <SocialPieLibraryTabSkeleton mode="restricted" />;
  return (
    <CoreView flex={1}>
      <CoreText.DescriptionLight marginTop={15} marginHorizontal={20}>
        {translate('choose-ready-made-pie.tab.community.description')}
      </CoreText.DescriptionLight>
      <SocialPieLibraryTab
        mode="restricted"
        isSelected
        onPiePress={({ id, name, slices, avgAnnualReturn }) =>
          void copySocialPieOverviewScreen.open({ id, name, slices, averageAnnualReturn: avgAnnualReturn })
        }
      />
    </CoreView>
  );
}
