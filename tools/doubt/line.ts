/** The line between the app and the stand-in bank. It keeps what has gone over it, and can change what the bank says. */
import type { FlowKey } from '#base/flow';
import { formPath, servicePath } from '#core/calls/request';
import type { BankBeside } from '#stand-ins/bank/beside';
import type { Doubt } from './doubts';

export interface Request {
  readonly service: string;
  readonly body: unknown;
}

/** What is sent without the customer, and changes nothing of his. */
const background = /\blog|notifyAlert|keepAlive|analytics|interdiction\/|signon\/begin/i;

const refusal = { code: 'E-77' };

export class Line {
  /** By service, the data of the first reply. */
  readonly replies = new Map<string, unknown>();
  /** Since the last question. */
  private sent: Request[] = [];
  private underWay = 0;
  private hasBegun = false;

  constructor(
    private readonly bank: BankBeside,
    private readonly doubt?: Doubt,
  ) {}

  get isBusy(): boolean {
    return this.underWay > 0;
  }

  /** What the start of the app has said is none of the road's. */
  begin(): void {
    this.replies.clear();
    this.sent = [];
    this.hasBegun = true;
  }

  takeSent(): readonly Request[] {
    const { sent } = this;
    this.sent = [];
    return sent;
  }

  close(): Promise<void> {
    return this.bank.close();
  }

  readonly fetch: typeof fetch = async (address, request) => {
    this.underWay++;
    try {
      return await this.exchange(address as string, request);
    } finally {
      this.underWay--;
    }
  };

  private async exchange(address: string, request?: RequestInit): Promise<Response> {
    const service = serviceAt(address);
    if (!service || background.test(service)) return this.bank.fetch(address, request);
    const { doubt } = this;
    this.sent.push({ service, body: withoutSecrets(fieldsOf(address, request)) });
    const isMeant = this.hasBegun && service === doubt?.service;
    if (isMeant && doubt.kind === 'no') return Response.json(noTo(request));
    const reply = await this.bank.fetch(address, request);
    if (isMeant && doubt.kind === 'open') throw new TypeError('Failed to fetch');
    const text = await reply.text();
    return new Response(this.heard(service, text, isMeant ? doubt : undefined), reply);
  }

  /** Only a yes is changed. */
  private heard(service: string, text: string, doubt?: Doubt): string {
    const answer = readJson(text);
    const keep = (data: unknown) => {
      const told = doubt ? doubt.change(data) : data;
      if (!this.replies.has(service)) this.replies.set(service, told);
      return told;
    };
    if (answer?.rs?.success) {
      const { rsData, ...rs } = answer.rs;
      return JSON.stringify({ ...answer, rs: { ...rs, rsData: keep(rsData) } });
    }
    if (answer?.statusCodeValue) return JSON.stringify(keep(answer));
    if (answer?.status !== 'success') return text;
    // The key of a flow belongs to the line, not to what the bank says.
    const { status, fek, fekName, eiName, ...fields } = answer;
    return JSON.stringify({ status, fek, fekName, eiName, ...(keep(fields) as object | undefined) });
  }
}

interface Answer extends FlowKey {
  readonly rs?: { readonly success?: boolean; readonly rsData?: unknown };
  readonly status?: string;
  /** Of the steps of visitors. */
  readonly statusCodeValue?: unknown;
}

function readJson(text: string): Answer | undefined {
  try {
    return (JSON.parse(text) as Answer | null) ?? undefined;
  } catch {
    return undefined;
  }
}

/** "group/operation", or a flow's "page/screen". Nothing for files, such as the market's rules. */
function serviceAt(address: string): string | undefined {
  const { pathname } = new URL(address, 'http://bank');
  const path = [servicePath, formPath].find((one) => pathname.includes(`${one}/`));
  if (!path || pathname.endsWith('.json')) return undefined;
  const [group, operation = ''] = pathname.slice(pathname.indexOf(path) + path.length + 1).split('/');
  return `${group}/${operation.replace('.jws', '')}`;
}

function fieldsOf(address: string, { body }: RequestInit = {}): unknown {
  const query = Object.fromEntries(new URL(address, 'http://bank').searchParams);
  if (body instanceof URLSearchParams) return { ...query, ...Object.fromEntries(body) };
  return { ...query, ...(typeof body === 'string' && (JSON.parse(body) as object)) };
}

/** They are encrypted otherwise each time. */
const withoutSecrets = (fields: unknown): unknown =>
  JSON.parse(
    JSON.stringify(fields)
      .replace(/"key-\d+,[\da-f]+"/g, '"(encrypted)"')
      .replace(/("encrypted\w+"|"client\w*Vector"):"[^"]*"/g, '$1:"(encrypted)"'),
  );

const noTo = ({ body }: RequestInit = {}) =>
  body instanceof URLSearchParams
    ? { status: 'error', errorCode: refusal.code }
    : { rs: { success: false, errorData: refusal } };
