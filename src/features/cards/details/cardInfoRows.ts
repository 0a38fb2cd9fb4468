import { useMemo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { getLineHeight } from '@/core/ui/CoreText';
import { useColors } from '@/core/ui/theme';

/** Where the issuer writes what. */
export const marqetaItems = [
  { labelKey: 'cards.details-flyout.card-number', elementId: 'mq-card-pan' },
  { labelKey: 'cards.details-flyout.expiry-date', elementId: 'mq-card-exp' },
  { labelKey: 'cards.details-flyout.cvv', elementId: 'mq-card-cvv' },
] as const;

export const cardInfoElements = { pan: 'mq-card-pan', exp: 'mq-card-exp', cvv: 'mq-card-cvv' };

export function useCardInfoMarqetaStyles() {
  const { text1 } = useColors();
  return useMemo(() => ({ span: { 'font-family': 'sans-serif', 'font-size': '18px', 'font-weight': 300, color: text1 } }), [text1]);
}

const escape = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);
const copyIcon = (color: string) =>
  `<svg width="20" height="20" viewBox="0 0 20 20" fill="none" stroke="${color}" stroke-width="1.4"><path d="M7 7V3h10v10h-4"/><path d="M3 7h10v10H3z"/></svg>`;

/** The page around the secrets, on the same lines as the masked rows of the app. */
export function useCardInfoPage(rowHeight: number): { content: string; css: string } {
  const t = useTranslate();
  const { altBackground, icon, stroke, text2 } = useColors();
  const content = marqetaItems
    .map(
      ({ labelKey, elementId }) =>
        `<div class="row"><div class="text"><div class="label">${escape(t(labelKey))}</div><div class="secret" id="${elementId}"></div></div>${copyIcon(icon)}<div class="copy" id="${elementId}-copy" role="button" aria-label="${escape(t('cards.copy'))}"></div></div>`,
    )
    .join('');
  const css = `body{background:${altBackground};font-family:Inter,system-ui,sans-serif;overflow:hidden}
.row{position:relative;display:flex;align-items:center;box-sizing:border-box;height:${rowHeight}px;padding:0 20px;border-bottom:.5px solid ${stroke}}.row:last-of-type{border:0}
.text{flex:1}.label{font-size:12px;line-height:${getLineHeight('Caption', 'compact')}px;color:${text2};text-transform:uppercase;letter-spacing:.2px}
.secret{height:20px;line-height:20px;margin-top:4px}.copy{position:absolute;inset:0;cursor:pointer}`;
  return { content, css };
}
