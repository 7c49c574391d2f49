/** Whether the phone can take pictures, and those that it takes of cheques, bills and people. */
import { tab } from '#base/storage';
import { callPage } from '../core/page';
import { type Callback, plugin } from '../core/plugin';
import { orElse, to } from '../core/receivers';

const check = plugin('CameraCheck');

export interface CameraState {
  readonly camera: boolean;
  /** Enough of it is free. */
  readonly memory: boolean;
}

/** What was taken, and the picture, which a cancelled capture lacks. */
type ChequeCapture = readonly [
  { readonly action: 'front' | 'back' | 'Cancelled' },
  { readonly image: string }?,
];

interface ProfileImage {
  readonly action: string;
  readonly data: string;
}

/** Lets the phone tag its camera screens as the pages tag theirs. */
function describeCustomer() {
  const { customerID, brandType, entryMethod, custType } = window.SiteCatalystAPI ?? {};
  const entry = entryMethod || 'Standard';
  return {
    userId: customerID || '',
    loginStaus: tab.getItem('appMode') ?? '',
    cyotaId: '',
    custType: brandType || '',
    dashMode: entry,
    entryMethod: entry,
    lob: custType || '',
  };
}

const imageAndSide = (capture: ChequeCapture) => [
  capture[1]?.image,
  capture[0].action === 'front' ? 'front' : 'back',
];
const showCheque = orElse(to('KT.mcd.mcdRenderImage', imageAndSide), to('mcdRenderImage', imageAndSide));

function takeCheque(capture: ChequeCapture | null): void {
  if (!capture?.[0]) callPage('unblockUI');
  else if (capture[0].action !== 'Cancelled') showCheque(capture);
}

const findCamera = check('hasCamera').r47<CameraState>();
const checkForCheques = check('hasCameraMCD');
const checkCamera = checkForCheques.r47<CameraState>();
const getProfileImage = plugin('AppUtilsPlugin')('getFhwProfileImage', (metadata: unknown) => [
  metadata,
]).r47<ProfileImage>();

export const globals = {
  /** The receiver gets `use` back, and knows by it what to start. */
  isCameraAvailable: (use: string): void =>
    findCamera(({ camera, memory }) => callPage('isCameraAvailableCallback', camera, use, memory)),
  CameraPlugin: { checkCamera },
  checkDeviceCamera: checkCamera,
  deviceAvailableMemoryCheck: checkForCheques.legacy(to<CameraState>('KT.mcd.setupMCD')),

  mcdCaptureImage: plugin('CameraPluginMitek')(
    'openCamera',
    (side: 'front' | 'back', timeout: unknown, expiry: unknown, alerts: unknown, texts: unknown) => [
      side,
      timeout,
      expiry,
      alerts,
      texts,
      describeCustomer(),
    ],
  ).legacy(takeCheque),
  /** The phone may also bring the picture by this name. */
  mcdSuccess: takeCheque,
  initferrandi: plugin('ScannerPlugin')('scan', (options: unknown) => [options, describeCustomer()]).legacy(
    to('GlobalferrandiObj.getFerrandiVal'),
  ),

  getFhwProfileImageFromNative: (
    metadata: unknown,
    success: (action: string, data: string) => void,
    error?: Callback<unknown>,
  ): void => getProfileImage(metadata, ({ action, data }) => success(action, data), error),
};
