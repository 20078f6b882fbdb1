/** Looks for heads in a thread of its own: the server has guests to answer meanwhile. */
import { parentPort, workerData } from 'node:worker_threads';
import { kopfnetz, type Punkte } from './kopfnetz.ts';

const koepfeIn = kopfnetz(workerData);
parentPort?.on('message', (bild: Punkte) => parentPort?.postMessage(koepfeIn(bild)));
