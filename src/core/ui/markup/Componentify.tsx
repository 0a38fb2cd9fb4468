import { type ComponentType, type ReactNode, createElement, memo } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { type MarkupMatch, type MarkupNode, type MarkupRule, parseMarkup } from '@/core/l10n/markup';
import { toPlainText } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { Palette } from '../palettes';
import { useColors } from '../theme';

/** Markup, and the text component that draws it with `props`, in lines as high as those around it. */
export type Converter = MarkupRule & {
  props?: object | ((match: MarkupMatch, colors: Palette) => object);
  component: ComponentType<never>;
};

type PlainTextComponent = ComponentType<{ style?: StyleProp<TextStyle>; children?: ReactNode }>;

const noMargins = { margin: 0, marginTop: 0, marginRight: 0, marginBottom: 0, marginLeft: 0, marginHorizontal: 0, marginVertical: 0 };

/** Draws a marked-up text. Without a component for plain text, that is for the text around it. */
export const Componentify = memo(function Componentify({
  text,
  converters,
  plainTextComponent: PlainText,
  plainTextStyle,
}: {
  text: string;
  converters: readonly Converter[] | undefined;
  plainTextComponent?: PlainTextComponent;
  plainTextStyle?: StyleProp<TextStyle>;
}) {
  const colors = useColors();
  const languageCode = useTranslationLanguageCode();
  // Texts named within the text may come later.
  useTranslate();
  if (converters?.length === 0) throw new Error('Expected props.converters to be non-empty');

  const drawNode = (node: MarkupNode<Converter>, key: number): ReactNode => {
    // What stayed text must not become markup in the component that draws it.
    if (typeof node === 'string') return toPlainText(node);
    const { props, component } = node.rule;
    const ownProps = typeof props === 'function' ? props(node.match, colors) : props;
    return createElement(component as ComponentType<object>, { key, lineHeight: 'inherited', ...ownProps }, ...node.children.map(drawNode));
  };
  return (text && converters ? parseMarkup(text, converters, languageCode) : [text]).map((node, index) => {
    if (typeof node !== 'string') return drawNode(node, index);
    if (!PlainText) return node;
    return (
      <PlainText key={index} style={[plainTextStyle, noMargins]}>
        {toPlainText(node)}
      </PlainText>
    );
  });
});
