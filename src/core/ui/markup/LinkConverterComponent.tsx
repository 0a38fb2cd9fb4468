import { type ReactNode, createContext, useContext } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { isOpenableUrl, openUrlInBrowser } from '@/core/util/openUrl';
import { addSchemeToUrlIfNeeded } from '@/core/util/urls';
import type { CoreTextProps } from '../CoreText';
import type { Paint } from '../palettes';
import { useColors } from '../theme';

/** A link without an address is for the screen that shows the text. */
export type LinkPress = { type: 'internal'; id?: string; text: string } | { type: 'external'; url: string };

/** Of a text, for the links in it and in the texts inside it. */
export type LinkProps = {
  linkColor?: Paint;
  linkTextDecorationColor?: Paint;
  linkUnderline?: boolean;
  /** Shows a bare address without its scheme. */
  linkStripSchema?: boolean;
  /** Cuts a bare address that is long. */
  linkShortening?: boolean;
  /** True says that the press has been dealt with; else an address opens in the browser. */
  onLinkPress?: (link: LinkPress) => unknown;
};

export const LinkConverterContext = createContext<LinkProps>({});

/** A text with link settings of its own heeds none from outside. */
export function wrapWithContextIfNeeded(props: LinkProps, children: ReactNode): ReactNode {
  const { linkColor, linkTextDecorationColor, linkUnderline, linkStripSchema, linkShortening, onLinkPress } = props;
  const settings = { linkColor, linkTextDecorationColor, linkUnderline, linkStripSchema, linkShortening, onLinkPress };
  if (Object.values(settings).every((setting) => setting === undefined)) return children;
  return <LinkConverterContext.Provider value={settings}>{children}</LinkConverterContext.Provider>;
}

type UrlLongPressHandler = (url: string) => void;
let onUrlLongPress: UrlLongPressHandler | undefined;
/** @public */
export const getCoreTextUrlLongPressHandler = (): UrlLongPressHandler | undefined => onUrlLongPress;
export function setCoreTextUrlLongPressHandler(handler: UrlLongPressHandler | undefined): void {
  onUrlLongPress = handler;
}

const MOST_CHARACTERS = 30;

/** A long host keeps its end, which says whose page it is. */
export function shortenUrl(url: string): string {
  const [host = ''] = /^([a-z][a-z\d+.-]*:\/\/)?[^/?#\\]*/i.exec(url) ?? [];
  if (host.length > MOST_CHARACTERS) return `...${host.slice(-MOST_CHARACTERS)}`;
  return url.length > MOST_CHARACTERS ? `${url.slice(0, MOST_CHARACTERS)}...` : url;
}

/** Before the host may stand anything, another page's name too. */
const withoutUser = (url: string): string => url.replace(/^([a-z][a-z\d+.-]*:\/\/)[^/?#\\]*@/i, '$1');

/** Without children it shows its address. */
export function LinkConverterComponent({
  Text,
  text = '',
  url: address,
  id,
  children,
}: {
  Text: (props: CoreTextProps) => ReactNode;
  text?: string;
  url?: string;
  id?: string;
  children?: ReactNode;
}) {
  const { brand } = useColors();
  const settings = useContext(LinkConverterContext);
  if (address !== undefined && !isOpenableUrl(address)) return children ?? address;
  const url = address && addSchemeToUrlIfNeeded(address.trim());

  const writeUrl = () => {
    const whole = withoutUser(url!);
    const shown = settings.linkStripSchema ? whole.replace(/^.*?:\/\/(www\.)?/, '') : whole;
    return settings.linkShortening ? shortenUrl(shown) : shown;
  };
  const press = () => {
    const work = settings.onLinkPress?.(url ? { type: 'external', url } : { type: 'internal', id, text });
    if (url && work !== true) void openUrlInBrowser(url);
    return work;
  };
  const hold = (event: GestureResponderEvent) => {
    event.preventDefault();
    onUrlLongPress?.(url!);
  };
  return (
    <Text
      lineHeight="inherited"
      color={settings.linkColor ?? brand}
      underline={settings.linkUnderline ?? true}
      textDecorationColor={settings.linkTextDecorationColor}
      // Nobody hears of a link that only marks words: it leaves the press to what stands around it.
      onPress={url || settings.onLinkPress ? press : undefined}
      // A browser's texts know no long press, but open their menu by it.
      {...(url && { onLongPress: hold, onContextMenu: hold })}
    >
      {children ?? (url && writeUrl())}
    </Text>
  );
}
