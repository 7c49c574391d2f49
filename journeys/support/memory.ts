/** Looks through all that the page's scripts can still reach: globals, services, closures, listeners and timers. */
import { page } from './start';

/** The browser's picture of its heap: nodes and edges in flat lists, a few numbers for each. */
interface Snapshot {
  readonly snapshot: {
    readonly meta: {
      readonly node_fields: string[];
      readonly node_types: [string[]];
      readonly edge_fields: string[];
      readonly edge_types: [string[]];
    };
  };
  readonly nodes: number[];
  readonly edges: number[];
  readonly strings: string[];
}

/**
 * No script reads what the engine keeps for itself, such as the values behind an error's stack, nor what the driver has
 * read aloud; and the phone may remember what it likes.
 */
const isClosed = (type: string, name: string, edge: string) =>
  type === 'code' ||
  name.startsWith('system / NativeContext') ||
  edge === '<symbol>' ||
  edge === '_lastAriaSnapshotForQuery' ||
  edge === 'nativeShell';

/** One forgotten record holds dozens of them. */
const mostFinds = 5;

/** The nearest remembered texts that match, each behind the way to it from the window. */
export async function findInMemory(pattern: RegExp): Promise<string[]> {
  const heap = readHeap(await takeSnapshot());
  const ways = new Map(heap.windows.map((node) => [node, 'window']));
  const found: string[] = [];
  // Breadth first: the loop also meets what is added to the map on the way.
  for (const [node, way] of ways) {
    const match = heap.typeOf(node).includes('string') && pattern.exec(heap.nameOf(node));
    if (match) found.push(`${way}: ${match[0]}`);
    for (const [edge, next] of heap.edgesOf(node))
      if (!ways.has(next) && !isClosed(heap.typeOf(next), heap.nameOf(next), edge))
        ways.set(next, `${way}.${edge}`);
  }
  return found.slice(0, mostFinds);
}

async function takeSnapshot(): Promise<Snapshot> {
  const tools = await page.context().newCDPSession(page);
  const chunks: string[] = [];
  tools.on('HeapProfiler.addHeapSnapshotChunk', ({ chunk }) => chunks.push(chunk));
  await tools.send('HeapProfiler.takeHeapSnapshot');
  await tools.detach();
  return JSON.parse(chunks.join('')) as Snapshot;
}

/** A node is known by its place in the list. Its edges follow those of the node before it. */
function readHeap({ snapshot: { meta }, nodes, edges, strings }: Snapshot) {
  const ofNode = (node: number, field: string) => nodes[node + meta.node_fields.indexOf(field)] ?? 0;
  const ofEdge = (edge: number, field: string) => edges[edge + meta.edge_fields.indexOf(field)] ?? 0;
  const typeOf = (node: number) => meta.node_types[0][ofNode(node, 'type')] ?? '';
  const nameOf = (node: number) => strings[ofNode(node, 'name')] ?? '';

  const firstEdges = new Map<number, number>();
  for (let node = 0, edge = 0; node < nodes.length; node += meta.node_fields.length) {
    firstEdges.set(node, edge);
    edge += ofNode(node, 'edge_count') * meta.edge_fields.length;
  }

  function* edgesOf(node: number): Generator<[name: string, next: number]> {
    for (let count = 0; count < ofNode(node, 'edge_count'); count++) {
      const edge = (firstEdges.get(node) ?? 0) + count * meta.edge_fields.length;
      const type = meta.edge_types[0][ofEdge(edge, 'type')];
      const name = ofEdge(edge, 'name_or_index');
      const isNumbered = type === 'element' || type === 'hidden';
      if (type !== 'weak') yield [isNumbered ? String(name) : (strings[name] ?? ''), ofEdge(edge, 'to_node')];
    }
  }

  // The tools of the test have a window of their own, without the app.
  const isAppWindow = (node: number) =>
    nameOf(node).startsWith('Window') && [...edgesOf(node)].some(([name]) => name.includes('quenlo.session'));
  const windows = [...firstEdges.keys()].filter(isAppWindow);
  if (windows.length === 0) throw new Error("The app's window is not in the picture of the heap");
  return { windows, typeOf, nameOf, edgesOf };
}
