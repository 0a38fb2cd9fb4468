/*
 * Serves terms, a help page and a list of costs, and writes the PDF files for them by hand. Pages
 * of plain text become numbered PDF objects, which are joined into one string with a table of
 * their offsets; sendPdf puts the pages into German first if the request wants that. Offsets are
 * counted in characters, so the text must hold one byte per character, which is why toLatin runs
 * over what is written on a page. Other features use sendPdf and toEndpoint for their own
 * downloads.
 */
import type { Endpoint } from '@/core/api/endpointTypes';
import { toGerman } from '../germanAnswers';
import { type Request, type Service, sendPage } from '../service';

type Page = { title: string; lines: readonly string[]; link?: string };

const LINE = 22;

/** The font knows the letters of Latin-1 alone: of others the base is left, so that a name can still be read. */
const toLatin = (text: string): string =>
  text
    .replace(/[‘’]/g, "'")
    .replace(/[–—]/g, '-')
    .replace(/€/g, '\x80')
    .replace(/[^\0-\xff]/g, (letter) => letter.normalize('NFD').replace(/[^\0-\xff]/g, '') || '?');

/** A small PDF file, for whatever the service hands out on paper. */
function createPdf(pages: readonly Page[]): Buffer {
  // An object's number is its place in this array plus one, and the references 1 0 R to 3 0 R rely
  // on this order. The second is a blank until the pages are known.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '',
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica /Encoding /WinAnsiEncoding >>',
  ];
  // push returns the new length, which is the number of the object just added: the first page gets
  // 4 for its stream and 5 for itself, the second 6 and 7.
  const add = (object: string) => `${objects.push(object)} 0 R`;
  // Backslashes and brackets would end or change a PDF string, so they are escaped.
  const write = (text: string) => `(${toLatin(text).replace(/[\\()]/g, '\\$&')}) Tj`;
  const kids = pages.map(({ title, lines, link }) => {
    const content = [
      `BT /F 24 Tf 60 760 Td ${write(title)} /F 12 Tf 0 -${2 * LINE} Td`,
      ...lines.map((line) => `${write(line)} 0 -${LINE} Td`),
      ...(link ? [`0.29 0.25 0.88 rg ${write(link)}`] : []),
      'ET',
    ].join('\n');
    const stream = add(`<< /Length ${Buffer.byteLength(content, 'latin1')} >>\nstream\n${content}\nendstream`);
    // The height at which the link is written, so that the clickable area lies over it. With 18
    // lines it is 760 - 22 * 20 = 320, and the area reaches from 316 to 334.
    const y = 760 - LINE * (lines.length + 2);
    const annotation = link
      ? `/Annots [<< /Type /Annot /Subtype /Link /Border [0 0 0] /Rect [60 ${y - 4} 400 ${y + 14}] /A << /S /URI /URI (${link}) >> >>]`
      : '';
    return add(
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Resources << /Font << /F 3 0 R >> >> /Contents ${stream} ${annotation} >>`,
    );
  });
  // Must be filled in before the offsets are taken, or those of the later objects would be wrong.
  objects[1] = `<< /Type /Pages /Kids [${kids.join(' ')}] /Count ${kids.length} >>`;

  let file = '%PDF-1.4\n';
  const offsets = objects.map((object, index) => {
    const offset = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return offset;
  });
  // The format wants exactly 20 bytes for an entry, including the space before the line break.
  const table = offsets.map((offset) => `${String(offset).padStart(10, '0')} 00000 n \n`).join('');
  const start = file.length;
  file += `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${table}`;
  file += `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${start}\n%%EOF\n`;
  return Buffer.from(file, 'latin1');
}

export const sendPdf = ({ respond, isGerman }: Pick<Request, 'respond' | 'isGerman'>, pages: readonly Page[]): void =>
  void respond.writeHead(200, { 'Content-Type': 'application/pdf' }).end(createPdf(isGerman ? toGerman(pages) : pages));

/**
 * The path's parameters are not in the type, so a handler that needs them has to cast
 * request.path.
 */
export const toEndpoint = (path: string) => ({ endpoint: { route: { method: 'GET', path } } as Endpoint<{}> });

const words = 'Shares and funds can lose value as well as gain it.';
const terms: Page[] = ['Terms and conditions', 'Fees', 'Complaints'].map((title, index) => ({
  title: `${index + 1}. ${title}`,
  lines: Array.from({ length: 18 }, (_, line) => `${index + 1}.${line + 1}  ${words}`),
  link: index === 2 ? 'https://help.zelvio.example/complaints' : undefined,
}));

/**
 * The link to the terms is relative: both must stay in the same folder.
 */
const help = `<!doctype html><meta name="viewport" content="width=device-width"><title>Help</title>
<body style="font: 17px/1.6 sans-serif; margin: 20px"><h1>When do orders run?</h1>
<p>As soon as the exchange opens. Until then you can cancel them.</p><p><a href="terms.pdf">Terms and conditions</a></p>`;

/** How long the service draws up a document that is made when it is asked for. */
const MAKING_TIME = 2000;

/** Terms and a page of help for everyone, and a list of costs that has to be made first. */
export function answerDocuments(service: Service): void {
  service.answerAnyone(toEndpoint('/documents/terms.pdf'), (request) => sendPdf(request, terms));
  service.answerAnyone(toEndpoint('/documents/:dealer/:tradingType/:language/:name'), (request) => sendPdf(request, terms));

  service.answerAnyone(toEndpoint('/documents/help.html'), (request) => sendPage(request, help));

  let askedAt: number | undefined;
  service.answerAnyone(toEndpoint('/documents/costs.pdf'), (request) => {
    // The first request starts the clock for everyone, and it isn't set back. With async=true the
    // answer is 202 until 2000 ms have passed; without it the file comes at once.
    askedAt ??= service.now();
    const isMade = service.now() - askedAt >= MAKING_TIME;
    if (!isMade && request.query.get('async') === 'true') return void request.respond.writeHead(202).end();
    sendPdf(request, [{ title: 'Costs and charges', lines: ['Commission: none', 'Currency conversion: 0.15 %', 'Custody: none'] }]);
  });
}
