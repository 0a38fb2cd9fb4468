import { shareText } from './share';

type Sections = readonly { headline?: string; items: readonly { type?: string; text: string }[] }[];

export const getAiSectionsText = (sections: Sections): string =>
  sections
    .map(
      ({ headline = '', items }) => headline + items.map(({ type, text }) => (type === 'bullet' ? `\n• ${text}` : `\n\n${text}`)).join(''),
    )
    .join('\n\n')
    .trim();

/** As plain text. */
export const shareAiSections = (sections: Sections): void => void shareText({ text: getAiSectionsText(sections) });
