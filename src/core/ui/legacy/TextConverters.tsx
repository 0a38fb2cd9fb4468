import type { ReactNode } from 'react';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { URL_REGEXP, addSchemeToUrlIfNeeded } from '@/core/util/urls';
import { shareUrl } from '../components/share';
import { CoreTextBase } from '../CoreText';
import type { Converter } from '../markup/Componentify';
import { shortenUrl } from '../markup/LinkConverterComponent';
import { createMarkupConverters } from '../markup/markupConverters';
import type { ColorName } from '../palettes';
import { useColors } from '../theme';

const tags = createMarkupConverters(CoreTextBase);

/** Sets of markup for texts that take none of their own: hand them to a text as its `converters`. */
export const TextConverters = {
  generators: {
    /** By the version that introduced them. */
    localization: { v2: tags.date, v4: tags.num, v5: tags.percent, v7: tags.br, v14: tags.li } satisfies Record<string, Converter>,
    /** *Emphasis* in what people write. */
    userGenerated: (): Converter[] => [
      { regex: /\*([^*]+)\*/g, innerText: ({ groups }) => groups[0], component: CoreTextBase, props: { weight: 500 } },
    ],
    /** What a search found in a text. */
    search: (): Converter[] => [
      { regex: /<mark>/g, closing: /<\/mark>/g, component: CoreTextBase, props: (_, { brand }) => ({ color: brand }) },
    ],
  },
};

type UserLinkProps = {
  url: string;
  text: string;
  color?: ColorName;
  underline?: boolean;
  disableShortening?: boolean;
  showFullText?: boolean;
  onPress?: (url: string) => void;
  /** True when it has dealt with the press; else the address is shared. */
  onLongPress?: (url: string) => boolean;
};

/** A web address in what people write. */
export function UserGeneratedLink({
  url,
  text,
  color = 'brand',
  underline,
  disableShortening,
  showFullText,
  onPress = openUrlInBrowser,
  onLongPress,
}: UserLinkProps): ReactNode {
  const colors = useColors();
  const target = addSchemeToUrlIfNeeded(url.trim());
  const bare = text.replace(/^.*?:\/\//, '');
  return (
    <CoreTextBase
      lineHeight="inherited"
      color={colors[color]}
      underline={underline}
      onPress={() => onPress(target)}
      onLongPress={() => onLongPress?.(target) || void shareUrl(target)}
    >
      {disableShortening ? text : showFullText ? bare : shortenUrl(bare)}
    </CoreTextBase>
  );
}

/** @public */
export const createUserGeneratedLinkConverter = (
  color?: ColorName,
  underline?: boolean,
  disableShortening?: boolean,
  showFullText?: boolean,
  onPress?: (url: string) => void,
): Converter => ({
  regex: URL_REGEXP,
  component: UserGeneratedLink,
  props: ({ whole }) => ({ url: whole, text: whole, color, underline, disableShortening, showFullText, onPress }),
});
