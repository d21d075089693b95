import type { Transport } from './client';

const WITHOUT_BODY = [101, 204, 205, 304];

/** Sends a form and hears when all of it has gone out, which `fetch` doesn't tell. */
export const uploadForm: Transport = (address, { method, headers, body, signal, onMoved, onUploaded }) =>
  new Promise((resolve, reject) => {
    const aborted = () => Object.assign(new Error('Aborted'), { name: 'AbortError' });
    if (signal.aborted) return reject(aborted());

    const request = new XMLHttpRequest();
    request.open(method, address);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);

    if (onUploaded && request.upload) {
      let isTold = false;
      const tell = () => {
        if (!isTold) onUploaded();
        isTold = true;
      };
      request.upload.onprogress = ({ total, loaded }) => {
        if (total > 0 && loaded >= total) tell();
        else onMoved?.();
      };
      request.upload.onload = tell;
    }

    const abort = () => request.abort();
    signal.addEventListener('abort', abort);
    request.onloadend = () => signal.removeEventListener('abort', abort);
    request.onabort = () => reject(aborted());
    request.onerror = () => reject(new TypeError('Network request failed'));
    request.ontimeout = () => reject(new TypeError('Network request timed out'));
    request.onload = () =>
      resolve({
        status: request.status,
        headers: { get: (name) => request.getResponseHeader(name) },
        text: async () => (WITHOUT_BODY.includes(request.status) ? '' : request.responseText),
      });
    request.send(body as FormData);
  });
