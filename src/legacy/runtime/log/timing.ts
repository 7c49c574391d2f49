/** How long the server and the templates take. The records travel with the next batch of log lines. */
interface CallDetails {
  readonly call_url: string;
  /** Milliseconds since 1970. */
  readonly start_call_time: number | '';
  readonly end_call_time: number | '';
  readonly total_call_time: number | '';
  readonly template_url: string;
  readonly start_template_time: number | '';
  readonly end_template_time: number | '';
  readonly total_template_time: number | '';
}

const unmeasured: CallDetails = {
  call_url: '',
  start_call_time: '',
  end_call_time: '',
  total_call_time: '',
  template_url: '',
  start_template_time: '',
  end_template_time: '',
  total_template_time: '',
};

let latest = unmeasured;
let finished: CallDetails[] = [];

const measure =
  (kind: 'call' | 'template') =>
  (url: string): (() => void) => {
    const start = Date.now();
    const begun: CallDetails = { ...unmeasured, [`${kind}_url`]: url, [`start_${kind}_time`]: start };
    latest = begun;
    return () => {
      const end = Date.now();
      latest = { ...begun, [`end_${kind}_time`]: end, [`total_${kind}_time`]: end - start };
      finished.push(latest);
    };
  };

/**
 * Measures a call to the server, or the rendering of a template, from here until the returned function is called.
 * A call that fails has an end too.
 */
export const callTiming = { startCall: measure('call'), startTemplate: measure('template') };

/** The latest measurement. */
export const getCallDetails = (): CallDetails => latest;

export const finishedTimings = (): readonly CallDetails[] => finished;

export function forgetTimings(): void {
  latest = unmeasured;
  finished = [];
}
