import { createContext, useContext } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { type Params, registry } from '@/core/layout/registry';
import { ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import { type ScreenProps, useOptionalScreenProps } from '@/core/layout/screenProps';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { DefaultScrollViewPadding } from '../scrollInsets';

type TitleContext = { isTitleAway?: boolean; screenId?: string };
const useNoContext = (): [TitleContext, (changes: TitleContext) => void] => [{}, () => {}];

/** How far the title scrolls until none of it is seen. */
const TITLE_HEIGHT = 40;

/**
 * For a page whose title stands large in its content: `header: { getTitle, TitleComponent: ScrolledTitle }`. The title comes into the
 * header once it has scrolled away.
 */
export function ScrolledTitle({ useScreenContext, navigation: _navigation, ...params }: ScreenProps<Params, TitleContext>) {
  const translate = useTranslate();
  const [{ isTitleAway = false, screenId = '' }] = useScreenContext();
  if (!isTitleAway) return null;
  return (
    <ScreenHeaderDefaultTitleText textAlign="center">
      {registry.getScreen(screenId)?.header?.getTitle?.(translate, params)}
    </ScreenHeaderDefaultTitleText>
  );
}

/** Give it to what scrolls beneath the title. */
export function useTitleScroll(): (event: NativeSyntheticEvent<NativeScrollEvent>) => void {
  // The same for the life of the page.
  const useContext = (useOptionalScreenProps()?.useScreenContext ?? useNoContext) as typeof useNoContext;
  const [{ isTitleAway = false }, setContext] = useContext();
  return ({ nativeEvent }) => {
    const isAway = nativeEvent.contentOffset.y > TITLE_HEIGHT;
    if (isAway !== isTitleAway) setContext({ isTitleAway: isAway });
  };
}

/** In a flow the title is a step's question, and stands in the middle as every other does. */
export const IsQuestionContext = createContext(false);

type PageTitleProps = { children: string; description?: string; isBelowPicture?: boolean };

export function PageTitle({ children, description, isBelowPicture = false }: PageTitleProps) {
  const isQuestion = useContext(IsQuestionContext);
  const textAlign = isQuestion || isBelowPicture ? 'center' : undefined;
  return (
    <CoreView gap={5} paddingTop={isQuestion ? DefaultScrollViewPadding : 0}>
      <CoreText.Heading plain role="heading" lineHeight="compact" textAlign={textAlign}>
        {children}
      </CoreText.Heading>
      {description ? (
        <CoreText.ContentLight textAlign={textAlign} lineHeight={isQuestion ? 'compact' : undefined}>
          {description}
        </CoreText.ContentLight>
      ) : null}
    </CoreView>
  );
}
