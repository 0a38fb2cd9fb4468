export const MapsOrigin = 'https://maps.google.com';

type Options = { address: string; languageCode: string; backgroundColor: string; isDark: boolean };

/** The address is data in it, and can't become markup. */
export function buildMapPage({ address, languageCode, backgroundColor, isDark }: Options): string {
  const query = [
    'width=100%25',
    'height=100%25',
    `hl=${encodeURIComponent(languageCode)}`,
    // Quotes of one kind stay as they are in an address.
    `q=${encodeURIComponent(address).replace(/'/g, '%27')}%20+()`,
    't=',
    'z=17',
    'ie=UTF8',
    'iwloc=B',
    'output=embed',
  ].join('&amp;');
  const filter = isDark ? 'filter:invert(90%) hue-rotate(180deg);' : '';
  // A little larger than its place: the map's own buttons lie outside.
  return `<style>body{overflow:hidden;background:${backgroundColor};${filter}}iframe{display:block;border:0;width:100%;height:106%;transform:translateY(-26px) scale(1.3)}</style>
<iframe scrolling="no" data-address="${MapsOrigin}/maps?${query}"></iframe>
<script>
  const frame = document.querySelector('iframe');
  // A frame doesn't say that its page couldn't be reached.
  fetch('${MapsOrigin}', { mode: 'no-cors' }).then(() => {
    frame.onload = () => tellApp('loaded');
    frame.src = frame.dataset.address;
  }, () => {});
</script>`;
}
