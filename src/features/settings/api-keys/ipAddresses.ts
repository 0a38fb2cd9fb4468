const octet = '(?:25[0-5]|2[0-4]\\d|1\\d\\d|[1-9]?\\d)';
/** With the length of a prefix, if it stands for a whole network. */
const address = new RegExp(`^${octet}(?:\\.${octet}){3}(?:/(?:3[0-2]|[12]?\\d))?$`);

/** Of a text with commas between them. */
export function getIPsFromString(text: string): { valid: string[]; invalid: string[] } {
  const parts = text
    .split(',')
    .map((part) => part.trim())
    .filter(Boolean);
  return { valid: parts.filter((part) => address.test(part)), invalid: parts.filter((part) => !address.test(part)) };
}
