/*
 * Puts a header above the content of a section and shows a skeleton bar in the header's place
 * while `isLoading` is set. The children are rendered in both states, so the content has to take
 * care of its own loading look.
 */
import type { ComponentType, ReactNode } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { InstrumentScreenSection as SectionId } from '@/core/schemas/instrumentScreenSections';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { Skeleton } from '@/core/ui/Skeleton';
import { InstrumentScreenPaddingHorizontal } from './instrumentSections';

/**
 * Carries its margin for others that draw the same bar. In the header below, the margin becomes
 * the container's padding and is set to 0 on the bone, or it would count twice.
 */
export const InstrumentScreenSectionTitleSkeleton = { width: 160, height: 20, marginHorizontal: InstrumentScreenPaddingHorizontal };

type Props = {
  sectionId: SectionId;
  title: string;
  /**
   * This and the size aren't named in the component's parameters: the rest pattern gathers them
   * into `icon`, which is spread onto the header. Any further prop that isn't named there would
   * reach the header too.
   */
  titleIcon?: string;
  titleIconSize?: number;
  isLoading?: boolean;
  /**
   * Gives way to the translated "see all" text as soon as there is an `onRightTextPress`.
   */
  rightText?: string;
  RightTextComponent?: ComponentType;
  /** Leads to all that the section shows a part of. */
  onRightTextPress?: () => void;
  children?: ReactNode;
};

/** The frame of a section on an instrument's page. */
export function InstrumentScreenSection({
  sectionId,
  title,
  isLoading = false,
  rightText,
  RightTextComponent,
  onRightTextPress,
  children,
  ...icon
}: Props) {
  const translate = useTranslate();
  return (
    <CoreView testID={`instrument-screen-section-${sectionId}`}>
      <CoreAnimations.FadeInOut
        condition={!isLoading}
        marginBottom={10}
        FalseComponent={() => (
          <Skeleton.Container justifyContent="center" flex={1} paddingHorizontal={InstrumentScreenSectionTitleSkeleton.marginHorizontal}>
            <Skeleton.Bone {...InstrumentScreenSectionTitleSkeleton} marginHorizontal={0} />
          </Skeleton.Container>
        )}
      >
        <GroupHeader
          {...icon}
          compact
          disableLeftTitleSpacing
          disableRightTitleSpacing
          multilineTitle
          adjustsTitleFontSizeToFit
          title={title}
          rightText={onRightTextPress ? translate('instrument.section.see-all') : rightText}
          RightTextComponent={RightTextComponent}
          onRightAreaPress={onRightTextPress}
          marginHorizontal={InstrumentScreenPaddingHorizontal}
          testID={`instrument-screen-section-header-${sectionId}`}
        />
      </CoreAnimations.FadeInOut>
      {children}
    </CoreView>
  );
}
