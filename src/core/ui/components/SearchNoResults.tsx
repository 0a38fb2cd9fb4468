/*
 * Fills the space of a list that has no matches with a picture and a line of text, and a press on
 * it puts the keyboard away.
 */
import { memo } from 'react';
import { Keyboard } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '../CoreText';
import { CoreView, type CoreViewProps } from '../CoreView';
import { NoResultsImage } from '../images/outcomeImages';

export const SearchNoResultsStandardTopMargin = 80;

/**
 * The caller's props come after the defaults, so they can replace flex, onPress or testID. An
 * empty text is shown as it is; only a missing one gets the translation.
 */
export const SearchNoResults = memo(function SearchNoResults({ text, ...props }: Omit<CoreViewProps, 'children'> & { text?: string }) {
  const translate = useTranslate();
  return (
    <CoreView
      flex={1}
      alignItems="center"
      justifyContent="center"
      testID="search-no-results"
      role="none"
      tabIndex={-1}
      noPressFeedback
      onPress={Keyboard.dismiss}
      {...props}
    >
      <NoResultsImage marginBottom={40} />
      <CoreText.Master fontSize={25} lineHeight={30} weight={350} color="text1" textAlign="center">
        {text ?? translate('Search.noResults')}
      </CoreText.Master>
    </CoreView>
  );
});
