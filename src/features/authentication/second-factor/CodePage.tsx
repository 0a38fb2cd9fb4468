/*
 * Lays out a scrolling page around one code: a picture, a heading, a description, then the code in
 * a column at most 350 wide, then what the caller adds. It holds no state and doesn't look into
 * the code, which comes as a finished node. So the same layout serves a code that is shown, as in
 * ConfirmationCode, and one that is typed into CodeInput.
 */
import type { ReactNode } from 'react';
import type { BottomActionsProps } from '@/core/ui/BottomActions';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { TwoFactorAuthenticationSmallImage } from '@/core/ui/images/securityImages';

type Props = {
  title: string;
  description: string;
  /** Stands at one height on both devices, so that it can be read across. */
  code: ReactNode;
  /**
   * Goes to the scroll view unchanged. The page that sends its code as soon as it is complete
   * leaves it out.
   */
  bottomActionsProps?: BottomActionsProps;
  /**
   * Stands below the code without a wrapper, so it brings its own width and margins.
   */
  children?: ReactNode;
};

/** One question, and a code as its answer. */
export function CodePage({ title, description, code, bottomActionsProps, children }: Props) {
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingTop: 24, paddingHorizontal: 20, alignItems: 'center' }}
      bottomActionsProps={bottomActionsProps}
    >
      <TwoFactorAuthenticationSmallImage />
      <CoreText.Heading role="heading" lineHeight="compact" textAlign="center" marginTop={16}>
        {title}
      </CoreText.Heading>
      <CoreText.ContentLight lineHeight="compact" textAlign="center" color="text2" marginTop={5}>
        {description}
      </CoreText.ContentLight>
      <CoreView width="100%" maxWidth={350} marginTop={25}>
        {code}
      </CoreView>
      {children}
    </CoreScrollView>
  );
}
