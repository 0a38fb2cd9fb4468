/** How one kind of markup is found and what lies inside. What draws it extends this with a component. */
export type MarkupRule = {
  /** The whole of the markup, or its opening when it has a closing. Both must be global. */
  regex: RegExp;
  /** What lies between opening and closing is the content. */
  closing?: RegExp;
  /** The text inside, which is read in turn; the content by default. Without a text there is nothing inside. */
  innerText?: (match: MarkupMatch, languageCode: string) => string | undefined;
};

export type MarkupMatch = {
  index: number;
  whole: string;
  /** Of `regex`, the first in the first place. */
  groups: readonly (string | undefined)[];
  content?: string;
};

export type MarkupNode<Rule extends MarkupRule> = string | { rule: Rule; match: MarkupMatch; children: MarkupNode<Rule>[] };

/** What lies deeper is shown as it stands. */
const MOST_DEPTH = 10;

/**
 * Reads a marked-up text into a tree: plain runs, and markup with what lies inside. The earliest match comes first, and of several at one
 * place that of the earlier rule. A tag ends at the first closing of its name; what fits no rule stays text.
 */
export function parseMarkup<Rule extends MarkupRule>(
  text: string,
  rules: readonly Rule[],
  languageCode: string,
  enclosing: { depth: number; whole?: string } = { depth: 0 },
): MarkupNode<Rule>[] {
  const finders = enclosing.depth < MOST_DEPTH ? rules.map((rule) => ({ rule, find: createFinder(rule, text) })) : [];
  const nodes: MarkupNode<Rule>[] = [];
  let position = 0;
  for (;;) {
    let first: { rule: Rule; match: MarkupMatch } | undefined;
    for (const { rule, find } of finders) {
      const match = find(position);
      if (match && (!first || match.index < first.match.index)) first = { rule, match };
    }
    // A rule whose inner text is its whole match would find itself in it for ever.
    if (!first || first.match.whole === enclosing.whole) break;
    const { rule, match } = first;
    if (match.index > position) nodes.push(text.slice(position, match.index));
    const inner = rule.innerText ? rule.innerText(match, languageCode) : match.content;
    const children = inner ? parseMarkup(inner, rules, languageCode, { depth: enclosing.depth + 1, whole: match.whole }) : [];
    nodes.push({ rule, match, children });
    position = match.index + match.whole.length;
  }
  if (position < text.length) nodes.push(text.slice(position));
  return nodes;
}

/** Looks for a rule's next match at or after a position that only grows, so that all its searches together pass over the text once. */
function createFinder({ regex, closing }: MarkupRule, text: string): (position: number) => MarkupMatch | undefined {
  if (!regex.global || closing?.global === false) throw new Error('Regex missing global flag');
  let ending: RegExpExecArray | null = null;
  let found: MarkupMatch | undefined;
  let isOver = false;

  const search = (position: number): MarkupMatch | undefined => {
    const match = execAt(regex, text, position);
    if (!match?.[0]) return undefined;
    const [whole, ...groups] = match;
    const { index } = match;
    if (!closing) return { index, whole, groups };
    const contentStart = index + whole.length;
    if (!ending || ending.index < contentStart) ending = execAt(closing, text, contentStart);
    // Later openings have no closing either.
    if (!ending) return undefined;
    return { index, whole: text.slice(index, ending.index + ending[0].length), groups, content: text.slice(contentStart, ending.index) };
  };

  return (position) => {
    if (!isOver && (!found || found.index < position)) {
      found = search(position);
      isOver = !found;
    }
    return found;
  };
}

/** Leaves no trace in the pattern, which others may use. */
function execAt(regex: RegExp, text: string, position: number): RegExpExecArray | null {
  regex.lastIndex = position;
  const match = regex.exec(text);
  regex.lastIndex = 0;
  return match;
}

/** The rule of a tag. `attributes` is a pattern for what follows the name, spaces included. */
export const tag = (name: string, attributes = ''): { regex: RegExp; closing: RegExp } => ({
  regex: new RegExp(`<${name}${attributes}>`, 'g'),
  closing: new RegExp(`</${name}>`, 'g'),
});
