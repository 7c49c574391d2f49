// The library by the parts that RSA needs: the whole of it is three times as large.

declare module 'node-forge/lib/jsbn' {
  import { jsbn } from 'node-forge';
  export default jsbn;
}

declare module 'node-forge/lib/rsa' {
  import { pki } from 'node-forge';
  export default pki.rsa;
}

declare module 'node-forge/lib/util' {
  import { util } from 'node-forge';
  export default util;
}
