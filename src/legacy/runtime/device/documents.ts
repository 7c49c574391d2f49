import { bridge } from '#bridge/bridge';
import { bytesToBase64 } from '#base/crypto/base64';
import { settings } from '#base/settings';
import { KT } from '../../record/record';
import { showAjaxErrorPopup } from '../page/network';
import { isThick } from './helper';
import { openTab } from './links';

/**
 * Shows a document of the bank for reading and keeping, such as the terms of an instalment plan ("epp"). Settles
 * with whether it could.
 */
export async function pdfDownloadUtil(name: string, header: string, footer: string): Promise<boolean> {
  const address = `/${KT.getContextRoot()}/REST/kettro/documents/${encodeURIComponent(name)}.pdf`;
  if (!isThick()) {
    openTab(address);
    return true;
  }
  try {
    const response = await fetch(address, { signal: AbortSignal.timeout(settings.services.callTimeout) });
    if (!response.ok) throw new Error(response.statusText);
    bridge.openNativePDFView?.(bytesToBase64(new Uint8Array(await response.arrayBuffer())), {
      pdfHeaderLabel: header,
      pdfFooterLabel: footer,
      pdfMailTo: '',
      pdfMailSubject: header,
      pdfMailContent: '',
      pdfFileName: `${name}.pdf`,
    });
    return true;
  } catch {
    showAjaxErrorPopup();
    return false;
  }
}
