/** What a code of the service says, for one without a text: "SHARE_LENDING" and "shareLending" are "Share lending". */
export function writeOutCode(code: string): string {
  const words = code
    .replace(/([a-z\d])([A-Z])/g, '$1 $2')
    .replace(/[\s_-]+/g, ' ')
    .trim()
    .toLowerCase();
  return words.charAt(0).toUpperCase() + words.slice(1);
}
