/** What a test can have go wrong. Each trouble meets one call: the next of its name. */
import type { FlowKey } from '#base/flow';
import { pages } from './gather';
import { cutLine } from './http';
import { Refusal, usualNo } from './refusal';

export type Trouble =
  /** The bank says no: in its usual words, or in these. */
  | 'refusal'
  | Refusal
  /** Status 500; nothing is booked. */
  | 'fault'
  /** The line breaks before the bank has heard. */
  | 'unheard'
  /** The bank neither books nor answers, and the line stays open. */
  | 'silence'
  /** The line breaks after the bank has done what was asked. */
  | 'lost'
  /** The bank has done it, but sends no byte: the browser asks again by itself, and the bank refuses that request. */
  | 'cut'
  /** The bank does what was asked, and answers with its yes alone. */
  | 'bare'
  /** The bank does what was asked, but of what it lists it says nothing: all entries are empty. */
  | 'nameless';

/** Gives the refusal in place of the answer, as the call's own kind of reply. */
export type CallHandler = (request: Request, path: string, refusal?: Refusal) => Promise<Response>;

export function makeTroubles() {
  const waiting: { readonly name: string; readonly trouble: Trouble }[] = [];
  const heard: string[] = [];

  function take(path: string): Trouble | undefined {
    const place = waiting.findIndex(({ name }) => isCallOf(name, path));
    return place < 0 ? undefined : waiting.splice(place, 1)[0]?.trouble;
  }

  return {
    add: (name: string, trouble: Trouble): void => void waiting.push({ name, trouble }),

    timesHeard: (name: string): number => heard.filter((path) => isCallOf(name, path)).length,

    around: (handle: CallHandler) => async (request: Request, path: string) => {
      heard.push(path);
      const trouble = take(path);
      switch (trouble) {
        case 'refusal':
          return handle(request, path, new Refusal(usualNo, 'We cannot do this for you at present.'));
        case 'fault':
          return new Response('The bank has a fault.', { status: 500 });
        case 'unheard':
          return Response.error();
        case 'silence':
          return new Promise<never>(() => {});
        case 'lost':
          return handle(request, path).then(() => Response.error());
        case 'cut':
          return handle(request, path)
            .then(afterAWhile)
            .then(() => cutLine);
        case 'bare':
          return handle(request, path).then(yesAlone);
        case 'nameless':
          return handle(request, path).then(withoutNames);
        default:
          return handle(request, path, trouble);
      }
    },
  };
}

/** No bank books anything at once, and by that the app knows what was sent twice. */
const afterAWhile = () => new Promise((go) => setTimeout(go, 500));

interface Yes extends FlowKey {
  readonly rs?: { readonly success?: boolean };
  readonly status?: string;
  readonly serverRandomNo?: string;
  readonly serverRandomExpiryTime?: string;
}

/** Without all that the reply says beside it, but with what the flow's next step needs. A no stays as it is. */
async function yesAlone(response: Response): Promise<Response> {
  const { rs, status, ...reply } = (await response.clone().json()) as Yes;
  if (rs?.success) return Response.json({ rs: { success: true } });
  if (status !== 'success') return response;
  const { fek, fekName, eiName, serverRandomNo, serverRandomExpiryTime } = reply;
  const next = { fek, fekName, eiName, serverRandomNo, serverRandomExpiryTime };
  return Response.json({ status, errorCode: '0000', ...next });
}

async function withoutNames(response: Response): Promise<Response> {
  const nameless = (entry: unknown) => (typeof entry === 'object' ? {} : entry);
  const told: unknown = JSON.parse(await response.text(), (_, value: unknown) =>
    Array.isArray(value) ? value.map(nameless) : value,
  );
  return Response.json(told, { status: response.status });
}

const isCallOf = (name: string, path: string) =>
  `${path}/`.startsWith(`${name}/`) || path === `REST/kettro/${name}.jws` || path === pages.get(name)?.action;
