/**
 * The page's import map names each script and style sheet with its version, by which browsers keep it for good. It
 * holds for what scripts import; whoever adds a file to the page looks it up here. Web views without import maps use
 * the plain addresses throughout, or a script would run twice.
 */
const isUnderstood = () => HTMLScriptElement.supports?.('importmap');

const readMap = (): Readonly<Record<string, string>> => {
  const map = isUnderstood() && document.querySelector('script[type="importmap"]')?.textContent;
  return map ? (JSON.parse(map) as { imports: Record<string, string> }).imports : {};
};

let addresses: ReturnType<typeof readMap> | undefined;

export const versioned = (address: string): string => (addresses ??= readMap())[address] ?? address;
